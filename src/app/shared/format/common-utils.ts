import { AppConstants } from '@app/core/constants/lists';
import { mapToRecord, recordToMap } from '@app/shared/resources/map-record';
import { DateUtils } from './dates/date-utils';
import { DateValue, dayjs } from './dates/dayjs';
import { timestampOf } from './dates/timestamp-of';
import { groupBy } from './group-by';

export const CommonUtils = {
  groupBy,

  capitalToUpperCase: (text: string | null | undefined): string =>
    text ? text[0].toUpperCase() + text.slice(1) : '',

  getUuid: (): string => crypto.randomUUID(),

  /**
   * Returns a function that tests whether a cabin has one of these types. "C,F" and `['C', 'F']` stand for
   * business and first class.
   */
  filterBunk:
    (bunkTypes: string | readonly string[] | null | undefined) =>
    (bunk: { bunkType?: string }): boolean =>
      !!bunkTypes && !!bunk.bunkType && bunkTypes.includes(bunk.bunkType),

  getAirlineImg: (code: string): string => `assets/imgs/airlines/${code}.png`,

  /** Whether the flight departs within two hours, or departed less than two hours ago. */
  isDepartureTimeClose: (time: string): boolean =>
    Math.abs(timestampOf(time) - Date.now()) < AppConstants.flightDeparture,

  getStopDuration: (stop: { arrivalDateTime: DateValue; departureDateTime: DateValue }): string =>
    DateUtils.getFromatDuration(dayjs(stop.departureDateTime).diff(stop.arrivalDateTime, 'minute')),

  /**
   * Returns how many calendar days the end is after the start: 1 for a flight that lands on the next day, 0
   * if the end is on the same day or earlier. The end must be in the same year as the start or in the next
   * one.
   */
  countCrossDays(start: DateValue, end: DateValue): number {
    const [from, to] = [dayjs(start), dayjs(end)];
    const years = to.year() - from.year();
    const daysOfYear = years > 0 ? from.endOf('year').dayOfYear() : 0;
    return years < 0 ? 0 : Math.max(0, daysOfYear - from.dayOfYear() + to.dayOfYear() || 0);
  },

  objToMap: recordToMap,
  mapToObj: mapToRecord,
};
