import { chineseNameOf, nameOf } from '../documents.ts';
import { seedOrders } from '../orders/seeds.ts';
import type { OrderSheet } from '../orders/stages.ts';
import { clockAt } from '../clock.ts';
import { employees } from '../session.ts';
import { staffOf } from '../staff.ts';
import type { ServerState } from '../server-state.ts';
import { bookingFee, insuranceOf, routeOf, seatNoOf, trainInsurance, trainParts } from './product.ts';
import type { StoredPassenger, TrainOrderRecord, TrainProduct } from './product.ts';
import { tripAt } from './timetable.ts';

/** The states of an order in the dictionary "TrainOrderStatus". */
export const trainStatusNames =
  'Submitted=已提交 Occupying=占座中 Occupied=待支付 OccupyFailed=占座失败 WaitTicket=待出票 Ticketing=出票中 TicketSuccess=已出票 TicketFailed=出票失败 Multiple=多状态 ChangeApply=改签申请中 Changed=已改签 ReturnApply=退票申请中 PartialReturned=部分退票 Returned=已退票 CancelApply=取消申请中 Cancelled=已取消';

/**
 * The demo orders. A line with only an employee id names the user who has placed the orders below it.
 * Columns of an order: id, stage (with the state of its tickets), days since the booking ("6m": 6 minutes) |
 * passengers | days from today, cities, stations, time, class, features.
 * Features:
 * - "insured": the passengers are insured.
 * - "final": the last ticket can't be refunded.
 * - "agents": the user has booked in the app, and customer service buys the tickets by hand.
 * - "manual": customer service manages the order, so the user can't refund or change it in the app.
 * - "change:ORDER:AMOUNT": the order replaces the tickets of the order ORDER, and costs AMOUNT yuan.
 */
const table = `
emp-lin-haiyue
260100733 Issued 3 | 林知远 | 4 北京 上海 北京南 上海虹桥 15:00 secondSeat
260100840 Issued 1 | 林知远 | 13 苏州 南京 苏州北 南京南 09:02 secondSeat
260100841 Issued:ChangeApply 1 | 林知远 | 13 南京 苏州 南京南 苏州北 18:40 secondSeat
260100904 Issued 0 | 林知远 | 28 深圳 广州 深圳北 广州南 17:25 secondSeat
260100488 Issued:Returned 20 | 林知远 | -12 上海 北京 上海虹桥 北京南 07:00 secondSeat
emp-lin-linjiang
260200118 Issued 2 | 林知远 王国栋 | 3 杭州 南京 杭州东 南京南 08:15 secondSeat
260200130 UnPaid 0 | 林知远 | 4 南京 杭州 南京南 杭州东 16:30 secondSeat
emp-zhou-haiyue
260500221 InApproval 0 | 周予安 | 11 上海 成都 上海虹桥 成都东 11:00 firstSeat
emp-he-haiyue
260700101 UnPaid 25m | 何景行 李振宇 | 5 苏州 北京 苏州北 北京南 10:00 secondSeat
260700102 Issued 2 | 何景行 张雪莹 | 6 北京 苏州 北京南 苏州北 16:00 secondSeat final
260700103 Issued 1 | 何景行 | 9 上海 杭州 上海虹桥 杭州东 09:00 firstSeat insured
260700104 Issued:Returned 9 | 何景行 | 8 杭州 上海 杭州东 上海虹桥 18:00 secondSeat insured
260700105 Issued 1 | 何景行 | 14 北京 西安 北京西 西安 21:00 hardSleeper agents
260700106 Issued 4 | 何景行 | 15 上海 昆明 上海虹桥 昆明南 08:00 secondSeat manual
emp-lin-member
260800101 Issued:ChangeApply 1 | 林知远 | 7 上海 南京 上海虹桥 南京南 09:00 secondSeat
260800102 UnPaid 0 | 林知远 | 8 上海 南京 上海虹桥 南京南 13:00 secondSeat change:260800101:0`;

const sheets: Record<string, OrderSheet> = {
  260500221: { id: '50221', auditorId: 'emp-lin-haiyue', status: 'WaitAuthorize' },
};

/** Makes the passenger `name` of a demo order that the employee `employeeId` has placed. */
function passengerOf(
  serverState: ServerState,
  employeeId: string,
  name: string,
): Omit<StoredPassenger, 'id' | 'ticketFee'> {
  const staff = staffOf(serverState, employees(serverState).get(employeeId)?.corpId ?? '');
  const person = staff.find(one => chineseNameOf(one) === name || nameOf(one).trim() === name);
  const { docType = 'IdCard', docNo = '' } = person?.employeeDocs?.[0] ?? {};
  return {
    passengerName: name,
    docType,
    docNo,
    birthday: person?.birthday,
    gender: person?.gender,
    mobile: person?.mobile,
    belongedDeptName: person?.departmentName,
  };
}

export const seedTrainOrders = (serverState: ServerState): TrainOrderRecord[] =>
  seedOrders<TrainProduct>('Train', table, sheets, ([, people, text], { id, employeeId, travelType }) => {
    const [days, fromCity, toCity, fromStation, toStation, time, seatType, special = ''] = text.split(' ');
    const names = people.split(' ');
    const trip = tripAt(fromStation, toStation, time);
    const day = clockAt(Date.now() + Number(days) * 86_400_000).slice(0, 10);
    const route = routeOf(trip, day, seatType);
    const isInsured = special === 'insured';
    const [isChange, originId, changeAmount] = special.startsWith('change:') ? special.split(':') : [];
    const serviceFee = travelType === 'OnBusiness' ? bookingFee : 0;
    const product: TrainProduct = {
      route,
      seats: { trainNo: route.trainCode, day, seatType },
      manualOrder: special === 'manual',
      turnToManualBooking: special === 'agents',
      passengers: names.map((name, index) => ({
        ...passengerOf(serverState, employeeId, name),
        id: `${id}${index + 1}`,
        seatNo: seatNoOf(seatType, index),
        isFinal: special === 'final' && index === names.length - 1,
        ticketFee: isChange
          ? { ticketFee: 0, changeTicketFee: 0, serviceFee, paymentAmount: Number(changeAmount) }
          : {
              ticketFee: route.ticketPrice,
              serviceFee,
              paymentAmount: route.ticketPrice + serviceFee + (isInsured ? trainInsurance.price : 0),
            },
        insurances: isInsured ? [insuranceOf(trainInsurance.code!)] : undefined,
        overrunInfo:
          seatType === 'firstSeat' && sheets[id]
            ? {
                wasOver: true,
                overrunOption: 'WarningAndAuthorize',
                overrunWarningMsg: '可预订二等座，所选座席为一等座',
                overrunReasonText: '无其它座席',
              }
            : undefined,
      })),
    };
    const [first] = product.passengers;
    product.contactInfo = { name: first.passengerName, mobile: first.mobile };
    return {
      ...trainParts(product, [fromCity, toCity]),
      ...(isChange && { flag: 'Change' as const, originId }),
    };
  }).map((order, _, all) => {
    // The tickets of a changed order refer to the order that replaces them.
    const change = all.find(({ originId }) => originId === order.id);
    if (change) for (const unit of order.units) Object.assign(unit, { changeId: change.id, due: undefined });
    return order;
  });
