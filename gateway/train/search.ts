import { DefaultTrainRule } from '../../src/app/core/constants/train.ts';
import type { ProductSwitch } from '../../src/app/train/product-switch-http.service.ts';
import type {
  TrainInfo,
  TrainRuleInfo,
  TrainSearchRequest,
  TrainSearchResult,
} from '../../src/app/train/search-records.ts';
import { Refusal, requireFields } from '../area.ts';
import type { Area, Call } from '../area.ts';
import { clockAt, timeOf } from '../clock.ts';
import { employeeOf } from '../session.ts';
import { newId, part } from '../server-state.ts';
import type { ServerState } from '../server-state.ts';
import { faresOf, seatsAtFirst, stopsOf, timeText, tripsBetween } from './timetable.ts';
import type { Trip } from './timetable.ts';

/** The booking rules for trains. The government unit 临江市财政局 has its own. */
export const ruleOf = (call: Call<object>): TrainRuleInfo =>
  employeeOf(call).corpId === 'corp-linjiang'
    ? {
        ...DefaultTrainRule,
        bookingRule: { deadline: 40, startTime: '06:00:00', endTime: '22:30:00' },
        searchRule: { searchDayLimit: 15, canSearchNotForSale: false },
        occupySeatRule: { defaultOccupyingWaitTime: 20, currentOccupyingWaitTime: 20 },
      }
    : DefaultTrainRule;

/**
 * "TrainPurchaseBySelf" buys the ticket through the user's own 12306 account. With "TrainPurchaseByAdmin",
 * the travel agency buys it.
 */
function productSwitches(call: Call): ProductSwitch[] {
  const isAuthority = employeeOf(call).corpConfig.corpType === 'Government';
  return [
    { scene: 'TrainPurchaseBySelf', enabled: !isAuthority },
    { scene: 'TrainPurchaseByAdmin', enabled: true },
  ];
}

/** The seats of one class of a train on a day. */
export interface SeatClass {
  trainNo: string;
  day: string;
  seatType: string;
}
const keyOf = ({ trainNo, day, seatType }: SeatClass): string => `${trainNo} ${day} ${seatType}`;
const taken = part(() => new Map<string, number>());

export const seatsLeft = (serverState: ServerState, seats: SeatClass): number =>
  seatsAtFirst(seats.trainNo, seats.day, seats.seatType) - (taken(serverState).get(keyOf(seats)) ?? 0);

/** Books seats; a negative count releases them. */
export function takeSeats(serverState: ServerState, seats: SeatClass, count: number): void {
  taken(serverState).set(keyOf(seats), (taken(serverState).get(keyOf(seats)) ?? 0) + count);
}

interface Answer {
  day: string;
  trips: readonly Trip[];
  expires: number;
}
const answers = part(() => new Map<string, Answer>());
const answerLifetime = 30 * 60_000;

/** A train and seat class from a search result that hasn't expired. */
export interface Offer {
  trip: Trip;
  day: string;
  price: number;
  seats: SeatClass;
}

export function offerOf(
  serverState: ServerState,
  { queryId, trainNo, seatType }: { queryId: string; trainNo: string; seatType: string },
): Offer {
  const answer = answers(serverState).get(queryId);
  if (!answer || answer.expires < Date.now()) throw new Refusal(1, '车次信息已过期，请重新查询');
  const trip = answer.trips.find(({ train }) => train.trainNo === trainNo);
  const fare = trip && faresOf(trip).find(one => one.seatType === seatType);
  if (!fare || trip.train.saleFlag !== '0') throw new Refusal(1, '该车次当前不可预订，请重新查询');
  return {
    trip,
    day: answer.day,
    price: fare.price,
    seats: { trainNo, day: answer.day, seatType },
  };
}

const trainInfoOf = (serverState: ServerState, day: string, trip: Trip, index: number): TrainInfo => {
  const { train, from, to } = trip;
  const { trainNo, saleFlag } = train;
  const tickets = faresOf(trip)
    .map(fare => ({ ...fare, seats: seatsLeft(serverState, { trainNo, day, seatType: fare.seatType }) }))
    // Sold-out classes stay in the list, except standing tickets ("noSeat").
    .filter(({ seatType, seats }) => seatType !== 'noSeat' || seats > 0);
  return {
    serialNumber: index + 1,
    trainNo,
    trainClass: train.trainClass,
    trainClassName: train.className,
    fromStation: from.station.name,
    fromStationCode: from.station.code,
    toStation: to.station.name,
    toStationCode: to.station.code,
    fromTime: timeText(from.departure),
    toTime: timeText(to.arrival),
    runTimeSpan: to.arrival - from.departure,
    saleFlag,
    saleDateTime: saleFlag === '2' ? `${clockAt(Date.now() + 86_400_000).slice(0, 10)} 13:30` : undefined,
    canBuyNow: saleFlag === '0',
    tickets,
  };
};

function search(call: Call<TrainSearchRequest>): TrainSearchResult {
  const { body, serverState } = call;
  requireFields(body, 'trainDate', 'fromStation', 'toStation');
  const { trainDate: day, fromStation, toStation } = body;
  if (!/^\d{4}-\d\d-\d\d$/.test(day) || day < clockAt(Date.now()).slice(0, 10)) {
    throw new Refusal(98, '出发日期不在可预订范围内');
  }
  const lastDay = clockAt(Date.now() + (ruleOf(call).searchRule.searchDayLimit - 1) * 86_400_000);
  const trips = tripsBetween(fromStation, toStation).filter(
    ({ from }) => timeOf(`${day} ${timeText(from.departure)}:00`) > Date.now(),
  );
  if (!trips.length || day > lastDay.slice(0, 10)) throw new Refusal(1, '没有查询到符合条件的车次');
  const queryId = newId();
  answers(serverState).set(queryId, { day, trips, expires: Date.now() + answerLifetime });
  return { queryId, trainInfoList: trips.map((trip, index) => trainInfoOf(serverState, day, trip, index)) };
}

export const trainSearchArea: Area = {
  signedIn: {
    '/front/v1/trainConfig/getRule': ruleOf,
    '/front/v1/productSwitch/getAllProductSwitches': productSwitches,
    '/front/v1/train/search': search,
    '/front/v1/train/searchStops': ({ body }: Call<{ trainNo: string }>) => {
      requireFields(body, 'trainNo');
      return stopsOf(body.trainNo);
    },
  },
};
