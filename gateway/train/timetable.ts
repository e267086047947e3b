import type { TrainStop } from '../../src/app/train/search/train-stops/train-stop-records.ts';
import type { TrainStationRecord } from '../../src/app/shared/resources/records.ts';
import { pseudoRandom } from '../pseudo-random.ts';
import { trainStations } from '../resources/stations.ts';

/**
 * Railway lines. Columns: class of train, trains a day in each direction, first and last hour of departure,
 * then the stations with their minutes from the first one.
 */
const table = `
GD 30 6 18 北京南 0 天津南 34 济南西 92 曲阜东 124 徐州东 165 蚌埠南 205 南京南 246 常州北 278 苏州北 302 上海虹桥 329
GD 25 7 14 北京西 0 石家庄 67 郑州东 150 武汉 255 长沙南 340 衡阳东 380 郴州西 415 韶关 445 广州南 490 虎门 508 深圳北 527 福田 536
GD 25 6 21 南京南 0 溧阳 32 宜兴 44 湖州 63 杭州东 85 绍兴北 104 宁波 140
GD 20 7 11 上海虹桥 0 苏州北 24 南京南 82 合肥南 140 汉口 262 宜昌东 390 恩施 482 重庆北 640 成都东 735
GD 20 7 13 上海虹桥 0 嘉兴南 28 杭州东 50 义乌 85 金华 100 衢州 125 上饶 155 南昌西 215 长沙南 300 怀化南 385 贵阳北 475 昆明南 600
GD 20 7 14 上海虹桥 0 南京南 70 徐州东 145 郑州东 235 洛阳龙门 275 西安北 360 天水南 460 兰州西 545
GD 20 7 14 杭州东 0 绍兴北 19 宁波 55 台州西 95 温州南 140 福州南 235 莆田 262 泉州 288 厦门北 318 潮汕 400 惠州南 480 深圳北 515
GD 20 7 18 北京朝阳 0 承德南 52 沈阳北 160 长春西 240 哈尔滨西 300
GD 20 7 18 北京南 0 天津南 32 济南西 90 淄博 140 潍坊 178 青岛北 230
GD 20 7 18 西安北 0 汉中 75 广元 125 绵阳 170 成都东 215 内江北 260 重庆北 315
GD 15 7 15 成都东 0 乐山 50 宜宾西 95 贵阳北 195 桂林北 320 贺州 365 广州南 470
GD 15 7 19 广州南 0 肇庆东 30 梧州南 85 贵港 145 南宁东 195
GD 15 7 19 沈阳北 0 鞍山西 35 营口东 60 大连北 110
GD 20 7 14 北京西 0 石家庄 68 郑州东 152 洛阳龙门 192 西安北 280 汉中 355 成都东 500
C 20 6 22 上海 0 昆山南 18 苏州 32 无锡 47 常州 64 丹阳 80 镇江 94 南京 118
C 20 6 22 广州东 0 东莞 35 常平 50 深圳 80
C 15 7 21 海口东 0 文昌 22 琼海 45 万宁 65 陵水 85 三亚 110
D 5 19 22 北京南 0 天津 40 济南 160 徐州东 300 南京 440 无锡 560 苏州 585 上海 640
K 5 9 23 北京 0 天津 85 济南 310 徐州 500 蚌埠 610 南京 750 常州 850 无锡 890 苏州 920 上海 985
Z 5 12 22 北京西 0 石家庄 150 郑州 370 武昌 690 长沙 900 衡阳 1010 广州 1290 深圳 1400
T 5 10 22 上海 0 苏州 60 南京 210 徐州 440 郑州 690 西安 1080 宝鸡 1210 成都 1720
Z 5 16 23 北京西 0 石家庄 160 郑州 390 洛阳 480 渭南 690 西安 740
K 5 8 22 上海南 0 杭州 130 金华 290 鹰潭 560 株洲 870 长沙 930 怀化 1290 贵阳 1790 昆明 2300`;

const className = { GD: '高铁', D: '动车', C: '城际', Z: '直达', T: '特快', K: '快速' };
export type TrainClass = keyof typeof className;

/** The price of each seat class for one minute of the trip, in hundredths of a yuan. */
const rates: Record<TrainClass, [seatType: string, seatName: string, rate: number][]> = {
  GD: [
    ['businessSeat', '商务座', 531],
    ['firstSeat', '一等座', 283],
    ['secondSeat', '二等座', 168],
    ['noSeat', '无座', 168],
  ],
  D: [
    ['moveSleeper', '动卧', 118],
    ['secondSeat', '二等座', 61],
  ],
  C: [
    ['firstSeat', '一等座', 190],
    ['secondSeat', '二等座', 118],
    ['noSeat', '无座', 118],
  ],
  Z: [
    ['softSleeper', '软卧', 62],
    ['hardSleeper', '硬卧', 39],
    ['hardSeat', '硬座', 20],
    ['noSeat', '无座', 20],
  ],
  T: [
    ['softSleeper', '软卧', 52],
    ['hardSleeper', '硬卧', 32],
    ['hardSeat', '硬座', 17],
    ['noSeat', '无座', 17],
  ],
  K: [
    ['softSleeper', '软卧', 48],
    ['hardSleeper', '硬卧', 29],
    ['hardSeat', '硬座', 16],
    ['noSeat', '无座', 16],
  ],
};

/**
 * Simulated failures of a booking, by the last digit of the train number, so that developers can choose one.
 * All other trains can be booked.
 */
const simulatedFailures = {
  5: 'Cancelled',
  6: 'Refused',
  7: 'AccountUnverified',
  8: 'Slow',
  9: 'NoSeat',
} as const;
export type SimulatedTrainFailure = (typeof simulatedFailures)[keyof typeof simulatedFailures];
export const simulatedFailureOf = (trainNo: string): SimulatedTrainFailure | undefined =>
  simulatedFailures[Number(trainNo.slice(-1)) as keyof typeof simulatedFailures];

interface Stop {
  station: TrainStationRecord;
  /** Arrival and departure in minutes after 00:00 of the day on which the train starts. */
  arrival: number;
  departure: number;
}
export interface Train {
  trainNo: string;
  trainClass: TrainClass;
  className: string;
  saleFlag: '0' | '2' | '4';
  stops: Stop[];
}

const stationNamed = new Map(trainStations.map(station => [station.name, station]));

function trainsOf(line: string, place: number): Train[] {
  const [kind, perDay, first, last, ...cells] = line.split(' ');
  const trainClass = kind as TrainClass;
  const count = Number(perDay);
  const stations = cells.flatMap((name, index) =>
    index % 2 ? [] : [{ station: stationNamed.get(name)!, minute: Number(cells[index + 1]) }],
  );
  const whole = stations[stations.length - 1].minute;
  const reversed = stations.map(({ station, minute }) => ({ station, minute: whole - minute })).reverse();
  const stay = ['GD', 'C'].includes(trainClass) ? 2 : 5;
  // The block of five trains that leave around noon. Their numbers end with 5 to 9, the digits of the
  // simulated failures.
  const middle = Math.floor(count / 10);
  return [stations, reversed].flatMap((run, direction) =>
    Array.from({ length: count }, (_, index): Train => {
      const block = Math.floor(index / 5);
      const isMisbehaving = count >= 15 && block === middle;
      const digit = isMisbehaving ? 5 + (index % 5) : [1, 2, 3, 4, 0][index % 5];
      const trainNo = `${kind[0]}${2 * place + direction + 1}${block}${digit}`;
      const step = ((Number(last) - Number(first)) * 60) / Math.max(1, count - 1);
      const start = Math.round(Number(first) * 60 + index * step + (pseudoRandom(trainNo) % 8));
      const stopsEverywhere = isMisbehaving || digit === 0 || digit === 1;
      return {
        trainNo,
        trainClass,
        className: className[trainClass],
        saleFlag: digit === 0 && block === 0 ? '4' : digit === 0 && block === middle + 1 ? '2' : '0',
        stops: run
          .filter(
            ({ station }, at) =>
              stopsEverywhere || !at || at === run.length - 1 || pseudoRandom(trainNo, station.code) % 4 > 0,
          )
          .map(({ station, minute }, at) => ({
            station,
            arrival: start + minute - (at ? stay : 0),
            departure: start + minute,
          })),
      };
    }),
  );
}

const trains: readonly Train[] = table.trim().split('\n').flatMap(trainsOf);

/** The part of a train's route that the passenger travels. */
export interface Trip {
  train: Train;
  from: Stop;
  to: Stop;
}

/**
 * The stop for a station that the user has chosen: the station itself, else the main station of the same
 * city.
 */
function stopFor(stops: readonly Stop[], { code, cityCode, cityName }: TrainStationRecord): Stop | undefined {
  const near = stops.filter(({ station }) => station.cityCode === cityCode);
  return (
    near.find(({ station }) => station.code === code) ??
    near.find(({ station }) => station.name.startsWith(cityName ?? '')) ??
    near[0]
  );
}

/** All trains between the cities of two stations, in the order of departure. */
export function tripsBetween(fromCode: string, toCode: string): Trip[] {
  const [start, end] = [fromCode, toCode].map(code => trainStations.find(station => station.code === code));
  if (!start || !end || start.cityCode === end.cityCode) return [];
  return trains
    .flatMap(train => {
      const [from, to] = [stopFor(train.stops, start), stopFor(train.stops, end)];
      return from && to && from.departure < to.arrival ? [{ train, from, to }] : [];
    })
    .sort((one, next) => (one.from.departure % 1440) - (next.from.departure % 1440));
}

/**
 * Finds the train of a demo order: the one that leaves closest to the given time. Considers only trains whose
 * number ends with 1, because they have no simulated failure and stop at every station.
 */
export function tripAt(fromName: string, toName: string, time: string): Trip {
  const [hour, minute] = time.split(':').map(Number);
  const code = (name: string) => stationNamed.get(name)!.code;
  const distance = ({ from }: Trip) => Math.abs((from.departure % 1440) - hour * 60 - minute);
  return tripsBetween(code(fromName), code(toName))
    .filter(({ train, from }) => train.trainNo.endsWith('1') && from.station.name === fromName)
    .sort((one, next) => distance(one) - distance(next))[0];
}

export const timeText = (minutes: number): string => {
  const two = (number: number) => String(number).padStart(2, '0');
  return `${two(Math.floor((minutes % 1440) / 60))}:${two(minutes % 60)}`;
};

/** The price of the trip in each seat class, in yuan. */
export const faresOf = ({ train, from, to }: Trip) =>
  rates[train.trainClass].map(([seatType, seatName, rate]) => ({
    seatType,
    seatName,
    price: Math.max(5, Math.round((rate * (to.arrival - from.departure)) / 50) / 2),
  }));

/**
 * How many seats a class has before any order is placed. If the train number ends with 3, first class is sold
 * out; if it ends with 4, second class has two seats.
 */
export function seatsAtFirst(trainNo: string, day: string, seatType: string): number {
  const digit = trainNo.slice(-1);
  const isCheap = ['secondSeat', 'hardSleeper', 'moveSleeper'].includes(seatType);
  if (seatType === 'noSeat') return digit === '4' ? 12 : 0;
  if (digit === '3' && !isCheap) return 0;
  if (digit === '4' && isCheap) return 2;
  if (digit === '0') return [0, 3, 60][pseudoRandom(trainNo, day, seatType) % 3];
  return isCheap ? 180 : 24;
}

export function stopsOf(trainNo: string): TrainStop[] {
  const stops = trains.find(train => train.trainNo === trainNo)?.stops ?? [];
  return stops.map(({ station, arrival, departure }, index) => {
    const [isFirst, isLast] = [!index, index === stops.length - 1];
    return {
      station: station.name,
      stationCode: station.code,
      arrivalTime: isFirst ? '----' : timeText(arrival),
      departureTime: isLast ? timeText(arrival) : timeText(departure),
      stayTimeSpan: isFirst || isLast ? '----' : departure - arrival,
    };
  });
}
