import { DateUtils } from '@app/shared/format/dates/date-utils';
import type { DateValue } from '@app/shared/format/dates/dayjs';
import { chineseTimeOf, timestampOf } from '@app/shared/format/dates/timestamp-of';

export interface TrainBookingCheckResult {
  valid: boolean;
  /** Why the train can't be booked. Empty if it can. */
  message: string;
}

export interface TrainStopQuery {
  trainNo: string;
  fromStation?: string;
  toStation?: string;
}

/**
 * Whether a time ("HH:mm") is within the opening hours ("HH:mm:ss"). It compares texts, and "06:00" comes
 * before "06:00:00". So with hours from 06:00:00 to 23:00:00, users can book from 06:01 to 23:00. Hours from
 * 05:00:00 to 01:00:00 end on the next day.
 */
const isBetween = (time: string, start: string, end: string): boolean =>
  start < end ? time > start && time < end : time > start || time < end;

export const TrainBookingHelper = {
  isBetween,

  checBookingDateValid(
    date: DateValue,
    start: string,
    end: string,
    minutes: number,
    departureTime: string,
  ): TrainBookingCheckResult {
    if (!isBetween(chineseTimeOf(Date.now()).slice(11, 16), start, end)) {
      return { valid: false, message: `不在预订时间(${start}-${end})范围内` };
    }
    const departure = timestampOf(`${DateUtils.getYearMmDd(date)} ${departureTime}`);
    return departure - Date.now() < minutes * 60_000
      ? { valid: false, message: `发车${minutes}分钟以内无法订票` }
      : { valid: true, message: '' };
  },

  /** Creates the request for the stops of a train in the search results. */
  prepareStopQueryParamsInQuery(
    train?: { trainNo: string; fromStationCode?: string; toStationCode?: string } | null,
  ): TrainStopQuery {
    return train
      ? { trainNo: train.trainNo, fromStation: train.fromStationCode, toStation: train.toStationCode }
      : { trainNo: '' };
  },

  /** Creates the request for the stops of a train in an order. */
  prepareStopQueryParamsInDetail(
    route?: { trainCode: string; departureStationCode?: string; arrivalStationCode?: string } | null,
  ): TrainStopQuery {
    return route
      ? {
          trainNo: route.trainCode,
          fromStation: route.departureStationCode,
          toStation: route.arrivalStationCode,
        }
      : { trainNo: '' };
  },
};
