import type { TrainStop } from '../../src/app/train/search/train-stops/train-stop-records.ts';
import { requireFields } from '../area.ts';
import type { Area, Call } from '../area.ts';
import { clockAt, timeOf } from '../clock.ts';
import { allOrders } from '../orders/orders.ts';
import type { Order } from '../orders/orders.ts';
import { trainStations } from '../resources/stations.ts';

export const stationCode = (name: string): string =>
  trainStations.find(station => station.name === name)?.code ?? '';

/** The train of an order: the same in its detail and in its stop list. */
export const trainCodeOf = ({ id }: Pick<Order, 'id'>): string => `G${(Number(id) % 900) + 100}`;

/** Stations in running order, each with the minutes from the first one; trains run both ways. */
const lines = `
北京南 0 天津南 34 济南西 92 曲阜东 124 徐州东 165 蚌埠南 205 南京南 246 常州北 278 苏州北 302 上海虹桥 329
福田 0 深圳北 9 虎门 28 广州南 46
南京南 0 溧阳 32 宜兴 44 湖州 63 杭州东 85
上海虹桥 0 苏州北 24 南京南 82 合肥南 140 汉口 262 宜昌东 390 恩施 482 重庆北 640 成都东 735`
  .trim()
  .split('\n')
  .map(line =>
    [...line.matchAll(/(\S+) (\d+)/g)].map(([, station, minute]) => ({ station, minute: +minute })),
  );

function stops({ world, body }: Call<{ trainNo: string }>): TrainStop[] {
  requireFields(body, 'trainNo');
  const order = allOrders(world).find(one => one.summary.train && trainCodeOf(one) === body.trainNo);
  const leg = order?.summary.train?.routes[0];
  if (!leg) return [];
  const ends = [leg.departureStationName, leg.arrivalStationName];
  const [start, end] = [timeOf(leg.departureDate), timeOf(leg.arrivalDate)];
  const line = lines.find(one => ends.every(name => one.some(({ station }) => station === name)));
  if (!line) return [];
  const minuteAt = (name: string) => line.find(({ station }) => station === name)?.minute ?? 0;
  const [first, last] = ends.map(minuteAt);
  const run = first < last ? line : line.toReversed();
  return run.map(({ station, minute }, index) => {
    const arrival = start + ((minute - first) / (last - first)) * (end - start);
    const stay = index === 0 || index === run.length - 1 ? 0 : 2;
    // The traveller's own times are those of the ticket.
    const departure = station === ends[0] ? arrival : arrival + stay * 60_000;
    const arrivalTime = station === ends[0] ? arrival - stay * 60_000 : arrival;
    const time = (moment: number) => clockAt(moment).slice(11, 16);
    return {
      station,
      stationCode: stationCode(station),
      arrivalTime: index ? time(arrivalTime) : '----',
      departureTime: index === run.length - 1 ? time(arrivalTime) : time(departure),
      stayTimeSpan: stay || '----',
    };
  });
}

export const trainStopsArea: Area = { signedIn: { '/front/v1/train/searchStops': stops } };
