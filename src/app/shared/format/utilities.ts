// The app doesn't use this file, but code outside this repository may import it.

export { BusinessErrorUtils } from '@app/core/http/business-error-handler';
export { FlightFilterHelper } from './flight/flight-filter-helper';
export { TrainBookingHelper } from './train-booking-helper';
export { BunkPriceUtils } from './flight/bunk-price-utils';
export { CalendarOptionsUtils, FlightCalendarOptionsUtils } from './dates/calendar-options-utils';
export { CommonUtils } from './common-utils';
export { CreditPayUtils } from './credit-pay-utils';
export { DateUtils } from './dates/date-utils';
export { DefaultNationalities } from './documents/default-nationalities';
export { DocValidationUtils } from './documents/doc-validation-utils';
export { removeEmptyFields } from './empty-fields';
export { ErrorStateUtils, ErrorStatusUtils } from './error-status-utils';
export { FlightFeeDetailUtils } from './flight/flight-fee-detail-utils';
export { FlightFilterSourceUtils } from './flight/flight-filter-source-utils';
export { FormUtils } from './forms/form-utils';
export { IdCardUtils } from './documents/id-card-utils';
export { InfiniteScrollUtils } from './infinite-scroll-utils';
export { IntFlightRuleParams } from './flight/int-flight-rule-params';
export {
  INT_HOTEL_DETAIL_KEY,
  INT_HOTEL_ORDER_DATA_KEY,
  IntHotelFilterOptions,
} from './hotel/int-hotel-filter-options';
export { MapUtils } from './map-utils';
export { NameUtils } from './names/name-utils';
export { PassengerNameUtils } from './names/passenger-name-utils';
export { retryIf } from './retry-if';
export { sanitizeHtml } from './sanitize-html';
