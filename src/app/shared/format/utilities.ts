export { BusinessErrorUtils } from '@app/core/http/business-error-handler';
export { FlightFilterHelper } from '@app/flight/search/flight-filter-helper';
export { TrainBookingHelper } from '@app/train/train-booking-helper';
export { BunkPriceUtils } from './bunk-price-utils';
export { CalendarOptionsUtils, FlightCalendarOptionsUtils } from './calendar-options-utils';
export { CommonUtils } from './common-utils';
export { CreditPayUtils } from './credit-pay-utils';
export { DateUtils } from './date-utils';
export { DefaultNationalities } from './default-nationalities';
export { DocValidationUtils } from './doc-validation-utils';
export { removeEmptyFields } from './empty-fields';
export { ErrorStateUtils, ErrorStatusUtils } from './error-status-utils';
export { FlightFeeDetailUtils } from './flight-fee-detail-utils';
export { FlightFilterSourceUtils } from './flight-filter-source-utils';
export { FormUtils } from './form-utils';
export { IdCardUtils } from './id-card-utils';
export { InfiniteScrollUtils } from './infinite-scroll-utils';
export { IntFlightRuleParams } from './int-flight-rule-params';
export {
  INT_HOTEL_DETAIL_KEY,
  INT_HOTEL_ORDER_DATA_KEY,
  IntHotelFilterOptions,
} from './int-hotel-filter-options';
export { MapUtils } from './map-utils';
export { NameUtils } from './name-utils';
export { PassengerNameUtils } from './passenger-name-utils';
export { retryIf } from './retry-if';
export { sanitizeHtml } from './sanitize-html';
