/*
 * Turns a compact text table into the sample orders that the gateway hands out. Splitting goes
 * from coarse to fine: lines, the parts between " | ", legs, then single words. An employee line
 * sets the owner of the order lines after it, so the sequence of lines matters. Dates are stored
 * as day offsets and made into real dates when the orders are built. Fields are found by their
 * position between spaces, so a name must not contain a space, except a hotel's English name at
 * the end of its line.
 */
import type { FlightOrderRoute, OrderListItem, TrainOrderRoute } from '../src/app/mine/orders/records.ts';
import { clock, day, moment } from './clock.ts';
import type { Order } from './orders.ts';

/**
 * Each line: categories, id, days since the booking, product, amount, status | travellers | the product itself.
 * Flights: day from today, cities, times, airline, number, airport, terminal; " + " leads to the next leg.
 * Trains: day, cities, times, stations. Hotels: day, nights, rooms, city, name, room, English name.
 */
const table = `
emp-lin-haiyue
ToTravel F260100731 3 Flight 1180 出票成功 | 林知远 | 2 上海 北京 08:00 10:20 东方航空 MU5101 虹桥国际机场 T2
ToTravel H260100732 3 Hotel 1196 预订成功 | 林知远 | 2 2 1 北京 望京云栖商务酒店 高级大床房
ToTravel T260100733 3 Train 553 出票成功 | 林知远 | 4 北京 上海 15:00 19:34 北京南 上海虹桥
ToTravel F260100815 2 Flight 4260 出票成功 | 林知远 周予安 许念 | 7 上海 成都 21:55 25:20 四川航空 3U8966 浦东国际机场 T1 + 10 成都 上海 13:05 15:50 四川航空 3U8961 天府国际机场 T2
ToTravel H260100816 2 Hotel 3744 预订成功 | 林知远 周予安 许念 江一白 阿依古丽·买买提 | 7 3 3 成都 成都高新区天府软件园国际会议中心澜庭智选酒店（环球中心地铁站店） 商务双床房（含双早，可加床）
ToTravel T260100840 1 Train 139 出票成功 | 林知远 | 13 苏州 南京 09:02 10:11 苏州北 南京南
ToTravel,Processing T260100841 1 Train 139 改签中 | 林知远 | 13 南京 苏州 18:40 19:46 南京南 苏州北
ToTravel,Processing C260100842 1 CommonOrder 268 CancelApply | 林知远 | 15 22:10 23:30 上海 浦东国际机场接机（商务七座）
ToTravel F260100843 1 IntFlight 2390 出票成功 | 林知远 | 16 上海 新加坡 16:40 22:10 新加坡航空 SQ833 浦东国际机场 T2
ToTravel H260100844 1 IntHotel 4188 预订成功 | 林知远 | 16 4 1 新加坡 滨海湾晨曦酒店 豪华城景房 Morninglight Hotel Marina Bay
ToTravel F260100845 1 IntFlight 2515 出票成功 | 林知远 | 20 新加坡 上海 23:50 29:15 新加坡航空 SQ830 樟宜机场 T3
ToTravel F260100902 0 Flight 860 出票成功 | 林知远 | 27 上海 深圳 07:35 10:10 深圳航空 ZH9506 虹桥国际机场 T2
ToTravel H260100903 0 Hotel 458 预订成功 | 林知远 | 27 1 1 深圳 南山科技园壹方酒店 标准大床房
ToTravel T260100904 0 Train 74.5 出票成功 | 林知远 | 28 深圳 广州 17:25 18:01 深圳北 广州南
UnPaid F260100921 0 Flight 1050 待支付 | 周予安 | 9 上海 西安 12:10 14:55 东方航空 MU2153 虹桥国际机场 T2
UnPaid H260100922 0 Hotel 876 待支付 | 周予安 | 9 2 1 西安 西安钟楼锦墨酒店 舒适大床房
UnPaid H260100923 0 Hotel 620 待支付 | 林知远 | 30 1 1 广州 广州琶洲会展酒店 行政大床房
RefundOrCancel F260100517 12 Flight 1320 已取消 | 林知远 | 5 上海 重庆 19:20 22:15 重庆航空 OQ2314 虹桥国际机场 T2
RefundOrCancel C260100518 12 CommonOrder 198 Cancelled | 林知远 | 5 22:40 23:50 重庆 江北国际机场接机（经济五座）
RefundOrCancel T260100488 20 Train 553 已退票 | 林知远 | -12 上海 北京 07:00 11:29 上海虹桥 北京南
emp-lin-linjiang
ToTravel T260200118 2 Train 219 出票成功 | 林知远 顾清扬 | 3 杭州 南京 08:15 09:36 杭州东 南京南
ToTravel H260200119 2 Hotel 860 预订成功 | 林知远 顾清扬 | 3 1 2 南京 南京钟山迎宾馆 标准单人间
UnPaid T260200130 0 Train 117.5 待支付 | 林知远 | 4 南京 杭州 16:30 17:52 南京南 杭州东
emp-lin-member
ToTravel F260400053 5 Flight 1790 出票成功 | 林知远 林小满 | 11 上海 三亚 09:10 12:40 吉祥航空 HO1177 浦东国际机场 T1
emp-lin-civil
UnPaid H260300027 0 Hotel 388 待支付 | 林知远 | 6 1 1 黄山 黄山北海宾馆 标准双床房`;

/** An hour above 24 belongs to the next day. */
function at(days: string, time: string): string {
  // For day 20 and "29:15", 29 % 24 leaves hour 5 and one whole day is carried over, which gives
  // 05:15:00 on day 21. Padding keeps the hour at two digits, because the order list compares
  // dates as text.
  const [hour, minute] = time.split(':');
  const clockHour = String(Number(hour) % 24).padStart(2, '0');
  return moment(Number(days) + Math.floor(Number(hour) / 24), `${clockHour}:${minute}:00`);
}

/**
 * Flights and trains share the first five words. What follows lands in `means`, which the caller
 * names by position. Both times count from the departure day, so an arrival after midnight must be
 * written with an hour above 24.
 */
function legOf(text: string) {
  const [days, departureCityName, arrivalCityName, start, end, ...means] = text.split(' ');
  const times = { departureDate: at(days, start), arrivalDate: at(days, end) };
  return { leg: { departureCityName, arrivalCityName, ...times }, means };
}

function flightLeg(text: string): FlightOrderRoute {
  const { leg, means } = legOf(text);
  const [airlineName, flightNo, departureAirportName, departureTerminal] = means;
  return { ...leg, airlineName, flightNo, departureAirportName, departureTerminal };
}

function trainLeg(text: string): TrainOrderRoute {
  const { leg, means } = legOf(text);
  return { ...leg, departureStationName: means[0], arrivalStationName: means[1] };
}

/**
 * Fills the one property that fits the product. Each product text has its own word order, so the
 * type must be known before the text is split.
 */
function productOf(bizType: OrderListItem['bizType'], people: string, text: string): Partial<Order> {
  const travellers = people.split(' ').map(travellerName => ({ travellerName }));
  const legs = text.split(' + ');
  if (bizType === 'Train') return { train: { routes: legs.map(trainLeg), travellers } };
  // The suffix also matches "IntFlight", so domestic and international flights have the same
  // shape.
  if (bizType.endsWith('Flight')) return { flight: { routes: legs.map(flightLeg), travellers } };
  const [start, ...rest] = text.split(' ');
  if (bizType === 'CommonOrder') {
    // Both times use the same start day, as a leg does.
    const [from, to, cityName, productName] = rest;
    const dates = { departureDate: at(start, from), arrivalDate: at(start, to) };
    return { commonOrder: { productName, cityName, ...dates, travellers } };
  }
  // Whatever is left is read as a hotel, "IntHotel" included. The rest element takes all remaining
  // words, so the English name may have several, or none.
  const [nights, rooms, cityName, hotelNameCn, roomTypeNameCn, ...english] = rest;
  // "7 3 3" means day 7, 3 nights and 3 rooms: check-in is on day 7 and check-out on day 10.
  const dates = { checkInDate: day(Number(start)), checkOutDate: day(Number(start) + Number(nights)) };
  const stay = { cityName, hotelNameCn, hotelNameEn: english.join(' '), roomTypeNameCn, ...dates };
  return { hotel: { ...stay, days: Number(nights), roomsCount: Number(rooms), travellers } };
}

/**
 * Keeps the current owner in a variable outside the callback, which works because flatMap visits
 * the lines from top to bottom.
 */
export function seedOrders(): Order[] {
  let employeeId = '';
  return table
    .trim()
    .split('\n')
    .flatMap(line => {
      const [facts, people, product] = line.split(' | ');
      // A line without " | " has no third part, so it names the next owner. The empty array makes
      // flatMap drop it from the result.
      if (!product) {
        employeeId = facts;
        return [];
      }
      // `booked` counts days back from today and is therefore negated below. The first word may
      // name several tabs: "ToTravel,Processing" lists an order in both.
      const [categories, id, booked, bizType, amount, status] = facts.split(' ');
      return {
        id,
        employeeId,
        categories: categories.split(',') as Order['categories'],
        bizType: bizType as Order['bizType'],
        totalAmount: Number(amount),
        status,
        bookingTime: clock(-Number(booked)),
        ...productOf(bizType as Order['bizType'], people, product),
      };
    });
}
