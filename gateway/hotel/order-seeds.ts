/*
 * Makes the demo hotel orders for a server state. The text table and the authorisation sheets go
 * through seedStays, and seedHotelOrders then completes each order with a product from productOf.
 * A unit of an order is one room for one night, and its id is the room's number, a hyphen and the
 * night's number; productOf depends on that form to find the nights and the rooms. Refunds are
 * recorded last, because recordReturn is given the record with its product.
 */
import { day, timeOf } from '../clock.ts';
import { personNamed } from '../orders/people.ts';
import { seedEach } from '../orders/seeds.ts';
import type { Order } from '../orders/orders.ts';
import type { OrderSheet } from '../orders/stages.ts';
import { cityNamed } from '../resources/cities.ts';
import { employees } from '../session.ts';
import type { ServerState } from '../server-state.ts';
import { serviceFeeOfCorp } from './booking.ts';
import { hotelNamed } from './catalogue.ts';
import type { CityHotel } from './catalogue.ts';
import { pictureUrl } from './pictures.ts';
import type { HotelOrderRecord, HotelProduct, StoredRoom } from './product.ts';
import { recordReturn } from './returns.ts';
import { nightLimit, seedStays } from './stays.ts';

/** The states of an order in the dictionary "HotelOrderStatus". */
export const hotelStatusNames =
  'Submitted=待支付 WaitConfirm=待确认 TicketSuccess=预订成功 TicketFailed=预订失败 ReturnApply=退订申请中 PartialReturned=部分退订 Returned=已退订 CancelApply=取消申请中 Cancelled=已取消 Finished=已离店';

/**
 * A line with only an employee id starts that employee's orders. The last number before the first
 * bar is the amount of the whole order, service fees included. The city and hotel names must be
 * found in the catalogue, as productOf uses the result of the lookup without a check.
 */
const table = `
emp-lin-haiyue
260100732 Issued 3 1396 | 林知远 | 2 2 1 北京 望京云栖商务酒店 高级大床房
260100816 Issued 2 3744 | 林知远 周予安 阿依古丽·买买提 | 7 3 3 成都 成都高新区天府软件园国际会议中心澜庭智选酒店（环球中心地铁站店） 商务双床房（含双早，可加床）
260100903 Issued 0 458 | 林知远 | 27 1 1 深圳 南山科技园壹方酒店 标准大床房
260100922 UnPaid 0 876 | 周予安 | 9 2 1 西安 西安钟楼锦墨酒店 舒适大床房
260100923 UnPaid 0 620 | 林知远 | 30 1 1 广州 广州琶洲会展酒店 行政大床房
emp-lin-linjiang
260200119 Issued 2 860 | 林知远 王国栋 | 3 1 2 南京 南京钟山迎宾馆 标准单人间
emp-lin-civil
260300027 UnPaid 0 388 | 林知远 | 6 1 1 黄山 黄山北海宾馆 标准双床房
emp-zhou-haiyue
260500222 InApproval 0 2840 | 周予安 许念 | 12 2 2 成都 成都天府国际会议中心澜庭酒店 豪华双床房
260500231 Issued:Returned,Booked 4 1832 | 周予安 许念 | 15 2 2 广州 广州琶洲会展酒店 行政大床房`;

/**
 * Authorisation sheets by order id. An order with a sheet also gets an `overrun` for its rooms in
 * productOf, so a sheet added here changes the price violation shown too.
 */
const sheets: Record<string, OrderSheet> = {
  260500222: { id: '50222', auditorId: 'emp-lin-haiyue', status: 'WaitAuthorize' },
  260100732: { id: '50188', auditorId: 'emp-shen-haiyue', status: 'Passed' },
};

/** Data that only some demo orders have, by order id. */
const special: Record<string, Partial<HotelProduct>> = {
  260100732: { specialNotes: '高楼层、远离电梯，加一床被子' },
  260100903: { orderSource: 'Manual' },
  260200119: {
    invoiceDue: 0,
    invoice: {
      title: '临江市财政局',
      titleType: 'NonEnterpriseEntity',
      type: 'NonEnterpriseEntity',
      registrationNo: '11320500014149612B',
      email: 'lin.zhiyuan@linjiang.example',
      memo: '',
    },
  },
};

/**
 * Bed and breakfast follow from the room's name: 标准双床房 contains both 双床 and 标准, so it has two
 * single beds and no breakfast, while 豪华双床房 has the same beds with breakfast for two.
 */
function hotelInfo(hotel: CityHotel, roomName: string): HotelProduct['hotel'] {
  return {
    name: hotel.name,
    address: hotel.address,
    contactTel: `${hotel.phone}/400-820-5566`,
    latitude: hotel.point.lat,
    longitude: hotel.point.lon,
    hotelCode: hotel.id,
    cityCode: hotel.city.code,
    roomInfo: {
      roomName,
      bedType: roomName.includes('双床') ? '2张1.2米单人床' : '1张1.8米大床',
      breakfast: roomName.includes('标准') ? '无早餐' : '双份早餐',
      windowType: '有窗',
      wifi: '免费Wi-Fi',
      area: '28㎡',
      floor: '5-12层',
      // Relative URLs: the app adds the gateway's address.
      pictures: [0, 1, 2].map(index => ({ pictureUrl: pictureUrl('', 'Room', `${hotel.id}-0-${index}`) })),
      rule: '整单退订免收手续费，部分退订每间夜收取30元',
    },
  };
}

/**
 * Works backwards from the order's total to the price of a night, so the parts add up to the
 * amount in the table. The order must have at least one unit, since the total is divided by their
 * number and the first room supplies the contact.
 */
function productOf(serverState: ServerState, order: Order<undefined>): HotelProduct {
  const stay = order.summary.hotel!;
  const hotel = hotelNamed(cityNamed.get(stay.cityName!)!, stay.hotelNameCn!)!;
  const corpId = employees(serverState).get(order.employeeId)!.corpId;
  // Private trips carry no service fee.
  const fee = order.travelType === 'OnBusiness' ? Number(serviceFeeOfCorp(corpId)) : 0;
  // The amount covers the fee of each room night, so the fee comes off after the division. Order
  // 260100816 has nine units: 3744 / 9 = 416, less a fee of 20, gives 396 yuan a night.
  const price = order.amount / order.units.length - fee;
  // The units of room 1 stand for the dates of the whole stay.
  const nights = order.units.filter(({ id }) => id.startsWith('1-')).map(({ night }) => night!);
  // The units of the first night give one entry for each room. In order 260100816 a room's fees
  // are 3 × 396 = 1188 and 3 × 20 = 60.
  const rooms = order.units
    .filter(({ id }) => id.endsWith('-1'))
    .map(({ name }, index): StoredRoom => {
      const { name: guestName, ...person } = personNamed(serverState, order, name);
      return {
        ...person,
        guestName,
        subOrderId: `${order.id}${index + 1}`,
        feeInfo: { bookRoomFee: price * nights.length, bookServiceFee: fee * nights.length },
        overrun: order.sheets.length
          ? {
              wasOver: true,
              employeeRankName: '普通员工',
              cityLevelName: '省会及计划单列市',
              dayMaxPrice: nightLimit,
              totalOverPrice: (price - nightLimit) * nights.length,
              overPriceReasonText: '会议指定酒店',
            }
          : undefined,
      };
    });
  // The guest of the first room is also the contact.
  const { name, mobile, email } = personNamed(serverState, order, rooms[0].guestName);
  return {
    contactInfo: { name, mobile, email },
    latestArrivalTime: '18:00',
    orderSource: 'Normal',
    hotel: hotelInfo(hotel, stay.roomTypeNameCn!),
    dayPrices: nights.map(date => ({ date, salesAmount: price })),
    rooms,
    stock: { hotelId: hotel.id, planCode: 'QianTao-1-1' },
    ...special[order.id],
  };
}

export const seedHotelOrders = (serverState: ServerState): HotelOrderRecord[] =>
  seedEach(seedStays('Hotel', table, sheets), order => {
    const placed: HotelOrderRecord = { ...order, product: productOf(serverState, order) };
    const returned = placed.units.filter(({ state }) => state === 'Returned');
    // Units that the table marks as returned need a matching refund record, dated yesterday, or
    // the order would show returned nights without their fees.
    if (returned.length) recordReturn(placed, returned, timeOf(`${day(-1)} 10:20:00`));
    return placed;
  });
