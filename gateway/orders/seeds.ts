import type { ListedFlight, ListedTrain } from '../../src/app/mine/orders/records.ts';
import { day, moment } from '../clock.ts';
import type { OrderSheet, OrderUnit, Stage } from './stages.ts';
import type { Order } from './orders.ts';

/**
 * Each line: id, stage (with the state of its units), days since the booking, product, amount | travellers |
 * the product itself.
 * International flights: day from today, cities, times, airline, number, airport, terminal; " + " leads to the next leg.
 * Trains: day, cities, times, stations. Hotels: day, nights, rooms, city, name, room, English name.
 */
const table = `
emp-lin-haiyue
260100732 Issued 3 Hotel 1396 | 林知远 | 2 2 1 北京 望京云栖商务酒店 高级大床房
260100733 Issued 3 Train 553 | 林知远 | 4 北京 上海 15:00 19:34 北京南 上海虹桥
260100816 Issued 2 Hotel 3744 | 林知远 周予安 许念 江一白 阿依古丽·买买提 | 7 3 3 成都 成都高新区天府软件园国际会议中心澜庭智选酒店（环球中心地铁站店） 商务双床房（含双早，可加床）
260100840 Issued 1 Train 139 | 林知远 | 13 苏州 南京 09:02 10:11 苏州北 南京南
260100841 Issued:ChangeApply 1 Train 139 | 林知远 | 13 南京 苏州 18:40 19:46 南京南 苏州北
260100842 Issued:ReturnApply 1 CommonOrder 268 | 林知远 | 15 22:10 23:30 上海 浦东国际机场接机（商务七座）
260100843 Issued 1 IntFlight 2390 | 林知远 | 16 上海 新加坡 16:40 22:10 新加坡航空 SQ833 浦东国际机场 T2
260100844 Issued 1 IntHotel 4188 | 林知远 | 16 4 1 新加坡 滨海湾晨曦酒店 豪华城景房 Morninglight Hotel Marina Bay
260100845 Issued 1 IntFlight 2515 | 林知远 | 20 新加坡 上海 23:50 29:15 新加坡航空 SQ830 樟宜机场 T3
260100903 Issued 0 Hotel 458 | 林知远 | 27 1 1 深圳 南山科技园壹方酒店 标准大床房
260100904 Issued 0 Train 74.5 | 林知远 | 28 深圳 广州 17:25 18:01 深圳北 广州南
260100922 UnPaid 0 Hotel 876 | 周予安 | 9 2 1 西安 西安钟楼锦墨酒店 舒适大床房
260100923 UnPaid 0 Hotel 620 | 林知远 | 30 1 1 广州 广州琶洲会展酒店 行政大床房
260100518 Cancelled 12 CommonOrder 198 | 林知远 | 5 22:40 23:50 重庆 江北国际机场接机（经济五座）
260100488 Issued:Returned 20 Train 553 | 林知远 | -12 上海 北京 07:00 11:29 上海虹桥 北京南
emp-lin-linjiang
260200118 Issued 2 Train 219 | 林知远 顾清扬 | 3 杭州 南京 08:15 09:36 杭州东 南京南
260200119 Issued 2 Hotel 860 | 林知远 顾清扬 | 3 1 2 南京 南京钟山迎宾馆 标准单人间
260200130 UnPaid 0 Train 117.5 | 林知远 | 4 南京 杭州 16:30 17:52 南京南 杭州东
emp-lin-civil
260300027 UnPaid 0 Hotel 388 | 林知远 | 6 1 1 黄山 黄山北海宾馆 标准双床房
emp-zhou-haiyue
260500221 InApproval 0 Train 1162 | 周予安 | 11 上海 成都 18:09 30:05 上海虹桥 成都东
260500222 InApproval 0 Hotel 2840 | 周予安 许念 | 12 2 2 成都 成都天府国际会议中心澜庭酒店 豪华双床房`;

/** An hour above 24 belongs to the next day. */
function at(days: string, time: string): string {
  const [hour, minute] = time.split(':');
  const clockHour = String(Number(hour) % 24).padStart(2, '0');
  return moment(Number(days) + Math.floor(Number(hour) / 24), `${clockHour}:${minute}:00`);
}

function legOf(text: string) {
  const [days, departureCityName, arrivalCityName, start, end, ...means] = text.split(' ');
  const times = { departureDate: at(days, start), arrivalDate: at(days, end) };
  return { leg: { departureCityName, arrivalCityName, ...times }, means };
}

function flightLeg(text: string): ListedFlight {
  const { leg, means } = legOf(text);
  const [airlineName, flightNo, departureAirportName, departureTerminal] = means;
  return { ...leg, airlineName, flightNo, departureAirportName, departureTerminal };
}

function trainLeg(text: string): ListedTrain {
  const { leg, means } = legOf(text);
  return { ...leg, departureStationName: means[0], arrivalStationName: means[1] };
}

function summaryOf(bizType: string, people: string, text: string): Order['summary'] {
  const travellers = people.split(' ').map(travellerName => ({ travellerName }));
  const legs = text.split(' + ');
  if (bizType === 'Train') return { train: { routes: legs.map(trainLeg), travellers } };
  if (bizType.endsWith('Flight')) return { flight: { routes: legs.map(flightLeg), travellers } };
  const [start, ...rest] = text.split(' ');
  if (bizType === 'CommonOrder') {
    const [from, to, cityName, productName] = rest;
    const dates = { departureDate: at(start, from), arrivalDate: at(start, to) };
    return { commonOrder: { productName, cityName, ...dates, travellers } };
  }
  const [nights, rooms, cityName, hotelNameCn, roomTypeNameCn, ...english] = rest;
  const dates = { checkInDate: day(Number(start)), checkOutDate: day(Number(start) + Number(nights)) };
  const stay = { cityName, hotelNameCn, hotelNameEn: english.join(' '), roomTypeNameCn, ...dates };
  return { hotel: { ...stay, days: Number(nights), roomsCount: Number(rooms), travellers } };
}

/** Authorisations of seeded orders. */
const sheets: Record<string, OrderSheet> = {
  260500221: { id: '50221', auditorId: 'emp-lin-haiyue', status: 'WaitAuthorize' },
  260500222: { id: '50222', auditorId: 'emp-lin-haiyue', status: 'WaitAuthorize' },
  260100732: { id: '50188', auditorId: 'emp-shen-haiyue', status: 'Passed' },
};

/** One ticket a leg and traveller; a room each for hotels. */
function unitsOf({ flight, train, hotel, commonOrder }: Order['summary'], state: string): OrderUnit[] {
  const travellers = (flight ?? train ?? hotel ?? commonOrder)?.travellers ?? [];
  const names = travellers.map(traveller => traveller.travellerName);
  const perName = (flight ?? train)?.routes.length ?? 1;
  const units = hotel ? names.slice(0, hotel.roomsCount) : names.flatMap(name => Array(perName).fill(name));
  return units.map((name, index) => ({ id: String(index + 1), name, state: state as OrderUnit['state'] }));
}

/** Steps that have begun stay as they are for as long as anybody looks at them. */
const farDue = 12 * 3_600_000;

/** What can be told of a seeded order from its stage, the age of the booking and its owner. */
export function seededState(employeeId: string, id: string, status: string, daysSince: number) {
  const [stage, state = 'Booked'] = status.split(':') as [Stage, OrderUnit['state']?];
  const placedAt = Date.now() - daysSince * 86_400_000 - 3_600_000;
  const isPrivate = employeeId === 'emp-lin-member' || employeeId === 'emp-lin-civil';
  const isWaiting = ['UnPaid', 'Verifying'].includes(stage);
  return {
    id,
    bigOrderId: `8${id}`,
    employeeId,
    travelType: isPrivate ? 'OnPrivate' : 'OnBusiness',
    flag: 'Normal',
    placedAt,
    paidAt: isWaiting || stage === 'Cancelled' ? undefined : placedAt,
    stage,
    state,
    due: isWaiting || state.endsWith('Apply') ? Date.now() + farDue : undefined,
  } as const;
}

export function seedOrders(): Order[] {
  let employeeId = '';
  return table
    .trim()
    .split('\n')
    .flatMap(line => {
      const [facts, people, product] = line.split(' | ');
      if (!product) {
        employeeId = facts;
        return [];
      }
      const [id, status, booked, bizType, amount] = facts.split(' ');
      const summary = summaryOf(bizType, people, product);
      const { state, ...order } = seededState(employeeId, id, status, Number(booked));
      return {
        ...order,
        bigOrderNo: `${bizType[0]}${id}`,
        bizType: bizType as Order['bizType'],
        payMode: employeeId.endsWith('haiyue') ? 'CorpCredit' : 'Personally',
        amount: Number(amount),
        sheets: sheets[id] ? [{ ...sheets[id] }] : [],
        units: unitsOf(summary, state),
        summary,
        product: undefined,
      };
    });
}
