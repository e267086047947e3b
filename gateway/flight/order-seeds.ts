/*
 * Turns a text table into the flight orders that the demo starts with. Each row is resolved
 * against the timetable to get its flights and fares, then against the known people to get its
 * passengers, and a ticket is made for every pair of the two. Rows are read from top to bottom and
 * their passengers remembered, because a changed order builds its tickets from those of an earlier
 * row. Refund fees are added at the end, when the finished orders have units whose states can be
 * read.
 */
import type { FlightOrderPassenger } from '../../src/app/flight/shared/order-records.ts';
import { moment } from '../clock.ts';
import {
  asChange,
  changeBalance,
  fareTypeOf,
  flightParts,
  legOf,
  newTicket,
  returnFeeOf,
} from './product.ts';
import type { FlightProduct, StoredPassenger, StoredTicket, Leg, LegSource } from './product.ts';
import { flightOf } from './flights.ts';
import { identityNumber } from '../identity-number.ts';
import { personNamed } from '../orders/people.ts';
import { seedOrders } from '../orders/seeds.ts';
import type { OrderSheet } from '../orders/stages.ts';
import type { Order } from '../orders/orders.ts';
import { domesticAirports } from '../resources/airports.ts';
import { departuresOf, faresOf } from './timetable.ts';
import type { ServerState } from '../server-state.ts';

/** The states of an order in the dictionary "FlightOrderStatus". */
export const flightStatusNames =
  'Submited=待支付 Submitted=已提交 WaitTicket=待出票 Ticketing=出票中 TicketSuccess=已出票 TicketFailed=出票失败 Multiple=多状态 ChangeApply=改签申请中 Changed=已改签 ReturnApply=退票申请中 PartialReturned=部分退票 Returned=已退票 CancelApply=取消申请中 Cancelled=已取消';

/**
 * The demo orders. A line with only an employee id names the user who has placed the orders below it.
 * Columns of an order: id, stage (with the state of its tickets), days since the booking | passengers |
 * flights | features.
 * Flights: days from today, cities, earliest departure, booking class; " + " stands before the return flight.
 * Features:
 * - "final": the return flight can be neither refunded nor changed.
 * - "insured": the first passenger is insured.
 * - "overrun": the order breaks the travel policy, and the user has given reasons.
 * - "voucher": the reimbursement voucher is on its way.
 * - "of:ID": the order comes from a change of the order with this id, which must stand above it in the table.
 * - "refund": only for refunded orders. The passengers had paid less than the printed fare. The list "费用明细"
 *   on the order's page shows the printed fare, and the difference as a discount.
 */
const table = `
emp-lin-haiyue
260100702 Issued:Changed 4 | 林知远 | 1 上海 北京 18:00 H
260100731 Issued 3 | 林知远 | 1 上海 北京 08:00 M | of:260100702 overrun
260100815 Issued 2 | 林知远 周予安 许念 | 7 上海 成都 21:00 K + 10 成都 上海 13:00 H | final insured overrun
260100902 Issued:ReturnApply 0 | 林知远 | 27 上海 深圳 07:30 H
260100921 UnPaid 0 | 周予安 | 9 上海 西安 12:00 M
260100517 Cancelled 12 | 林知远 | 5 上海 重庆 19:00 M
260100466 Issued:Returned 22 | 林知远 周予安 | 3 上海 广州 09:00 B
emp-lin-linjiang
260200141 Issued 2 | 林知远 | 24 南京 北京 09:00 M
260200142 Issued 3 | 林知远 王国栋 | 25 南京 成都 09:00 K + 27 成都 南京 13:00 K | insured
260200143 Issued:ReturnApply 1 | 林知远 | 29 南京 西安 09:00 H
emp-lin-member
260400053 Issued 5 | 林知远 林小满 | 11 上海 三亚 09:00 H + 16 三亚 上海 15:00 H | insured voucher
emp-lin-civil
260300031 Issued 3 | 林知远 林小满 | 8 上海 昆明 09:00 H + 12 昆明 上海 15:00 H | insured
emp-zhou-haiyue
260500213 InApproval 0 | 周予安 | 5 上海 成都 08:00 B | overrun
260500176 Issued 6 | 周予安 许念 | 1 上海 广州 08:00 K + 1 广州 上海 19:00 K
260500198 Issued 3 | 周予安 许念 | 9 上海 广州 09:00 K + 12 广州 上海 15:00 K
emp-gu-audit
260600011 UnPaid 0 | 顾清扬 | 6 南京 北京 09:00 M
260600012 Verifying 0 | 顾清扬 王文博 | 9 南京 广州 10:00 M
260600013 Issued 2 | 顾清扬 | 1 南京 北京 08:00 M
260600014 Issued 2 | 顾清扬 王文博 | 7 南京 成都 09:00 K + 10 成都 南京 13:00 K | final insured overrun
260600015 Issued:ReturnApply 1 | 顾清扬 | 12 南京 西安 09:00 H
260600016 Issued:Returned 9 | 顾清扬 | 3 南京 深圳 09:00 H
260600017 Cancelled 9 | 顾清扬 | 4 南京 重庆 09:00 H
260600018 Issued:Returned 6 | 顾清扬 王文博 | 5 南京 广州 09:00 K | refund`;

/**
 * The keys are order ids from the table above, so changing an id there means changing it here too.
 */
const sheets: Record<string, OrderSheet> = {
  260500213: { id: '50213', auditorId: 'emp-lin-haiyue', status: 'WaitAuthorize' },
  260100815: { id: '50190', auditorId: 'emp-shen-haiyue', status: 'Passed' },
  260100731: { id: '50176', auditorId: 'emp-shen-haiyue', status: 'Passed' },
};

/**
 * The passenger type and the tickets are left out because they depend on the order. The birthday
 * is added because the type is derived from it.
 */
type Person = Omit<FlightOrderPassenger, 'passengerType' | 'flightOrderTicketBos'> & { birthday: string };

const child: Person = {
  passengerName: '林小满',
  birthday: '2018-05-20',
  gender: 'Female',
  docType: 'IdCard',
  docNo: identityNumber('32010620180520284'),
  nationality: 'CN',
};

/**
 * The child is answered before the lookup, so `personNamed` is never asked for that name. For the
 * others, a missing birthday becomes an empty text.
 */
function personOf(serverState: ServerState, order: Pick<Order, 'employeeId'>, passengerName: string): Person {
  if (passengerName === child.passengerName) return child;
  const { name, birthday = '', ...person } = personNamed(serverState, order, passengerName);
  return { ...person, passengerName: name, birthday, nationality: 'CN' };
}

/**
 * Resolves one flight of a row. "1 上海 北京 18:00 H" means tomorrow, from 上海 to 北京, the first flight
 * from 18:00 on, booking class H.
 */
function sourceOf(
  serverState: ServerState,
  text: string,
  forGovernment: boolean,
  isReduced: boolean,
): LegSource {
  const [days, from, to, earliest, bunkCode] = text.split(' ');
  const cityOf = (name: string) =>
    domesticAirports.find(airport => airport.cityName === name)?.cityCode ?? '';
  const day = moment(Number(days)).slice(0, 10);
  // Code shares are left out, so demo orders are always on flights that the airline operates under
  // its own number.
  const flights = departuresOf(cityOf(from), cityOf(to), day).filter(flight => !flight.operatedBy);
  // Without a flight that late, the last one of the list is used. The day needs at least one
  // flight, or the steps below fail.
  const departure = flights.find(one => one.departs >= `${day} ${earliest}`) ?? flights[flights.length - 1];
  const source = isReduced ? 'GP' : 'IBEPLUS';
  const fares = faresOf(departure, forGovernment).filter(one => one.priceSource === source);
  // The booking class in the table is a preference: if the flight doesn't offer it from this
  // source, the first fare is taken. There must be at least one fare of the source.
  const fare = fares.find(one => one.bunkCode === bunkCode) ?? fares[0];
  const flight = flightOf(serverState, departure, forGovernment);
  // `flightOf` builds its bunks from the same call of `faresOf`, so the bunk with the id of this
  // fare exists.
  return { departure, fare, flight, bunk: flight.bunks.find(bunk => bunk.id === fare.id)! };
}

/** The user has paid less than the printed fare. The app must show the difference as a discount. */
const withPrintedFare = (ticket: StoredTicket, { bunk }: LegSource): StoredTicket => ({
  ...ticket,
  feeInfo: { ...ticket.feeInfo, ticketFee: bunk.adultPrice.bunkPrice, serviceFee: 0 },
});

/**
 * Returns a copy and leaves the given leg as it was. The flag and the two policy texts are set
 * together, so that the order's page and its rules agree.
 */
const withoutRefund = (leg: Leg): Leg => ({
  ...leg,
  isFinal: true,
  segment: {
    ...leg.segment,
    bunkPolicy: { ...leg.segment.bunkPolicy, returnPolicy: '不可退票', changePolicy: '不可改签' },
  },
});

/**
 * All tickets with the feature "overrun" share this one object, so changing it through one ticket
 * would change the others.
 */
const overrunInfo = {
  lowPriceOverrun: true,
  lowPriceWarningMsg: '未选择前后2小时内的最低价航班',
  lowPriceReasonText: '低价航班无法衔接后续行程',
  discountOverrun: true,
  discountOverrunWarningMsg: '折扣高于差旅标准（8折）',
  discountOverrunReasonText: '低折扣舱位已售完',
};

const invoice: FlightProduct['invoice'] = {
  title: '林知远',
  titleType: 'Personal',
  registrationNo: '',
  email: 'lin.zhiyuan@mail.example',
  memo: '',
  type: 'Personal',
};

/**
 * A function and not a constant, so that the times of the parcel's traces are calculated from the
 * day on which the orders are created.
 */
const onItsWay = (): FlightProduct['distributionSummary'] => ({
  distribution: {
    consignee: '林知远',
    mobile: '13800138000',
    province: '江苏省',
    city: '苏州市',
    area: '工业园区',
    address: '星湖街328号创意产业园5幢1201室',
  },
  distributionTracking: {
    customerDistStatus: 'Distributing',
    expressCompanyCode: 'SF',
    expressNo: 'SF1408820035172',
    traces: (
      [
        ['Collected', '顺丰速运已收取快件', -1, '14:05'],
        ['InTransport', '快件离开【上海虹桥集散中心】', -1, '17:30'],
        ['InTransport', '快件到达【苏州中转场】', -1, '20:48'],
        ['InTransport', '快件离开【苏州中转场】，发往【苏州工业园区营业点】', -1, '23:15'],
        ['InTransport', '快件到达【苏州工业园区营业点】', 0, '06:40'],
        ['InDelivery', '快件正在派送途中，派送员：张师傅，电话：139****2210', 0, '08:12'],
      ] as const
    ).map(([traceState, traceDescription, days, time]) => ({
      traceState,
      traceDescription,
      traceTime: moment(days, `${time}:00`),
    })),
  },
});

/** Adds the refund fee to tickets that were refunded or have an open refund request. */
function withReturnFees(order: Order<FlightProduct>): Order<FlightProduct> {
  // Runs on finished orders, because the state that decides about the fee is in the units and not
  // in the tickets. It changes the tickets in place.
  const { legs, passengers } = order.product;
  for (const ticket of passengers.flatMap(one => one.flightOrderTicketBos)) {
    // Every ticket must have a unit with its id; the `!` depends on it.
    const unit = order.units.find(({ id }) => id === ticket.feeInfo.ticketId)!;
    const isGivenBack = unit.state === 'Returned' || unit.state === 'ReturnApply';
    // A unit without a leg number belongs to the first flight.
    if (isGivenBack) ticket.feeInfo.returnTicketFee = returnFeeOf(ticket, legs[unit.leg ?? 0]);
  }
  return order;
}

export function seedFlightOrders(serverState: ServerState): Order<FlightProduct>[] {
  // Passengers by order id, filled row by row. A row with "of:ID" finds its original here only if
  // that was read before.
  const placed = new Map<string, StoredPassenger[]>();
  return seedOrders<FlightProduct>('Flight', table, sheets, ([, names, trips, features = ''], order) => {
    const { employeeId, stage } = order;
    // A plain text search in the whole column, so the name of a new feature must not be contained
    // in another one.
    const has = (feature: string) => features.includes(feature);
    // Depends on the user who placed the order, and applies to all rows below that user's line.
    const forGovernment = ['emp-gu-audit', 'emp-lin-linjiang', 'emp-lin-civil'].includes(employeeId);
    const isRefund = has('refund');
    // "7 上海 成都 21:00 K + 10 成都 上海 13:00 H" gives two sources, the outward flight first. A row
    // without " + " gives one.
    const sources = trips.split(' + ').map(text => sourceOf(serverState, text, forGovernment, isRefund));
    const legs = sources.map(legOf);
    const isOnBusiness = order.travelType === 'OnBusiness';
    // "of:260100702 overrun" gives "260100702"; without this feature the id is undefined and the
    // order counts as a normal one.
    const originId = /of:(\d+)/.exec(features)?.[1];
    const passengers = names.split(' ').map((name, index): StoredPassenger => {
      const person = personOf(serverState, order, name);
      // The departure of the first flight decides the type for the whole order, so a passenger has
      // the same type on the return flight.
      const type = fareTypeOf(person.birthday, legs[0].segment.departureDateTime);
      const insured = has('insured') && index === 0 ? ['FLIGHT_ACCIDENT_30'] : [];
      return {
        ...person,
        passengerType: type,
        ...(forGovernment && { verifyIdentityBankCode: index ? '628388' : '628288' }),
        ...(order.payMode === 'CorpCredit' && forGovernment && index === 0 && { budgetUnitCode: '3299001' }),
        flightOrderTicketBos: sources.map((source, leg) => {
          const ticket = newTicket(source, type, isOnBusiness ? 20 : 0, insured);
          // Passengers and legs are matched by position. A changed order must therefore name its
          // passengers in the same order as the original, and not more of them. If no earlier
          // ticket is found, the new one stays an ordinary ticket.
          const replaced = originId && placed.get(originId)?.[index].flightOrderTicketBos[leg];
          return {
            ...(replaced
              ? asChange(ticket, changeBalance(replaced, legs[leg], ticket.worth, isOnBusiness))
              : isRefund
                ? withPrintedFare(ticket, source)
                : ticket),
            ...(has('overrun') && { overrunInfo }),
          };
        }),
      };
    });
    placed.set(order.id, passengers);
    // The first passenger is the contact. The record of the child has no mobile number, so a row
    // should begin with an adult.
    const [contact] = passengers;
    // The feature "final" needs a row with two flights, as it rewrites the second leg. The tickets
    // above were made from `sources`, so this replacement doesn't alter them.
    return {
      ...flightParts({
        legs: has('final') ? [legs[0], withoutRefund(legs[1])] : legs,
        passengers,
        contactInfo: { name: contact.passengerName, mobile: contact.mobile, dynamicRequired: true },
        ...(stage === 'Verifying' && { verifyStatus: 'WaitVerify' as const }),
        ...(has('voucher') && { distributionSummary: onItsWay(), invoice }),
      }),
      flag: originId ? 'Change' : 'Normal',
      originId,
    };
  }).map(withReturnFees);
}
