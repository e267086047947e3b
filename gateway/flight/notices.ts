/*
 * Selects the travel notices that concern at least one of the trips sent by the app. The notices
 * are a fixed list whose days are relative to today, so their dates are worked out anew for each
 * request and the list doesn't age. A trip matches by its date and by the city at either end.
 */
import { requireFields } from '../area.ts';
import type { Call } from '../area.ts';
import { day, moment } from '../clock.ts';
import { airports } from '../resources/airports.ts';

interface Notice {
  cities: string[];
  /** The notice is shown for flights on the days `from` to `until`. 0 is today, 1 is tomorrow. */
  from: number;
  until: number;
  title: string;
  content: string;
  /**
   * Days from today, negative for the past: -2 shows a time two days ago.
   */
  updated: number;
  /**
   * If missing, the answer says `false`.
   */
  popUp?: boolean;
}

const notices: Notice[] = [
  {
    cities: ['BJS'],
    from: 0,
    until: 400,
    title: '北京两场出行请核对机场',
    content: '首都机场与大兴机场相距约70公里，请以客票上的机场为准。\n市内前往大兴机场，请预留至少2小时。',
    updated: -12,
  },
  {
    cities: ['BJS'],
    from: 0,
    until: 75,
    title: '首都机场安检时间延长',
    content: '因安检升级，首都机场出发旅客请至少提前2小时到达航站楼。',
    updated: -2,
    popUp: true,
  },
  {
    cities: ['BJS'],
    from: 0,
    until: 30,
    title: '进京航班证件查验提醒',
    content: '前往北京的旅客请随身携带有效身份证件原件，登机前将再次查验。',
    updated: -1,
    popUp: true,
  },
  {
    cities: ['URC', 'LXA'],
    from: 0,
    until: 400,
    title: '高原及边疆航线行李提醒',
    content: '该航线对锂电池、充电宝查验严格，无3C标识的充电宝不得携带登机。',
    updated: -30,
  },
  {
    cities: ['TYO'],
    from: 0,
    until: 400,
    title: '日本入境提醒',
    content:
      '请提前在线填写入境与海关申报信息，并保存二维码。\n成田与羽田机场相距约60公里，请以客票上的机场为准。',
    updated: -8,
    popUp: true,
  },
  {
    cities: ['SIN'],
    from: 0,
    until: 400,
    title: '新加坡入境提醒',
    content: '抵达前3天内须提交电子入境卡。电子烟禁止携带入境。',
    updated: -20,
  },
];

interface Trip {
  flightDate: string;
  departureCode: string;
  departureCodeIsCity?: boolean;
  arrivalCode: string;
  arrivalCodeIsCity?: boolean;
}

/**
 * An unknown airport code is used as if it were a city code, so it causes no error and usually
 * just matches no notice.
 */
const cityOf = (code: string, isCity?: boolean): string =>
  isCity ? code : (airports.find(airport => airport.code === code)?.cityCode ?? code);

export function flightNoticesFor({ body: trips }: Call<Trip[]>) {
  for (const trip of trips) requireFields(trip, 'flightDate', 'departureCode', 'arrivalCode');
  // Dates are compared as text, with the first and last day included. With `from` 0 and `until`
  // 30, a flight in 30 days still matches and one in 31 doesn't.
  const concerns = (notice: Notice) => (trip: Trip) =>
    trip.flightDate >= day(notice.from) &&
    trip.flightDate <= day(notice.until) &&
    [
      cityOf(trip.departureCode, trip.departureCodeIsCity),
      cityOf(trip.arrivalCode, trip.arrivalCodeIsCity),
    ].some(city => notice.cities.includes(city));
  // Filters the notices, not the trips, so a notice that fits both directions of a journey appears
  // once, in the order of the list.
  return notices
    .filter(notice => trips.some(concerns(notice)))
    .map(({ title, content, updated, popUp = false }) => ({
      title,
      content,
      updateTime: moment(updated),
      popUp,
    }));
}
