/*
 * Supplies sample data for a government booking form: one sample trip with four seats left, and a
 * visit whose config depends on whether the trip is on business.
 */
import { DateUtils } from '@app/shared/format/dates/date-utils';
import { dayjs } from '@app/shared/format/dates/dayjs';
import { privateConfig } from '../../shared/booking-config';
import type { FillOrderVisit } from '../../shared/fill-order/fill-order-passengers';
import { trips } from '../../shared/flight-samples/samples';

/** Seats for four. */
export const sampleTrips = trips
  .slice(0, 1)
  .map(trip => ({ ...trip, bunk: { ...trip.bunk, priceSource: 'GP', remainNum: 4 } }));

/**
 * The departure date is counted from today on each call, so it lies five days ahead on whatever
 * day this runs.
 */
export const sampleVisit = (isOnBusiness: boolean): FillOrderVisit => ({
  isOnBusiness,
  useExternalParams: false,
  departureDate: DateUtils.getYearMmDd(dayjs().add(5, 'day')),
  priceSources: ['GP'],
  config: isOnBusiness
    ? { canBookingForOthers: true, projectEnabled: true, projectRequired: true, approvalEnabled: true }
    : privateConfig,
});
