const searchKeys = <P extends string>(prefix: P) =>
  ({
    home: `${prefix}-home`,
    list: `${prefix}-list`,
    listBack: `${prefix}-list-back`,
    bunkList: `${prefix}-bunk-list`,
    bunkListBack: `${prefix}-bunk-list-back`,
    fill: `${prefix}-fill`,
    change: `${prefix}-change-order`,
    changeConfirm: `${prefix}-change-order-confirm`,
  }) as const;

const operationKeys = <P extends string>(prefix: P) =>
  ({
    selectPassenger: `${prefix}-select-passenger`,
    selectSeat: `${prefix}-select-seat`,
    selectReason: `${prefix}-select-reason`,
    selectDate: `${prefix}-select-date`,
    selectRoute: `${prefix}-select-route`,
    success: `${prefix}-operation-success`,
  }) as const;

// Keys under which flight pages store data for the next page.
export const TmcFlightSearchKey = searchKeys('tmc-flight-search-key');
export const GpSkFlightSearchKey = searchKeys('gp-sk-flight-search-key');
export const TmcFlightOperationKey = operationKeys('tmc-flight');
export const GpSkFlightOperationKey = operationKeys('gp-sk-flight');
export const tmcPayOrderKey = 'tmc_pay_order_key';
export const gpSkPayOrderKey = 'gp_sk_pay_order_key';

/** Orders that were sent and whose result is unknown. */
export const unconfirmedOrdersKey = 'orders-in-doubt';

/** Data that train pages pass to each other in the key-value store. */
export const TrainDataKeys = {
  /** Conditions of the current train search. */
  search: 'search-train-cache',
  /** Conditions of the search for a ticket change. They don't replace those of the current search. */
  operation: 'operation-train-cache',
  order: 'trainOrder',
  passenger: 'passenger',
  insurance: 'train-order-insurance',
} as const;

/** Data that the search pages for international flights pass to the next page. */
export const IntFlightPageKeys = {
  list: (tripIndex: number) => `flight-list${tripIndex}`,
  bunkList: (tripIndex: number) => `bunk-list${tripIndex}`,
  fillOrder: 'flight-fill-order',
} as const;

/** Data that the pages of an international flight order pass to each other in the key-value store. */
export const IntFlightDataKeys = {
  order: 'int-flight-order-detail',
  insurance: 'int-insurance-info',
  passenger: 'passenger',
} as const;

/** Data that the pages of a flight order pass to each other, and to a booking that replaces the order. */
export const FlightOrderDataKeys = {
  insurance: 'insuranceOrder',
  traces: 'distribution_traces_cache',
  research: 'research_key',
  travelType: 'flight-travel-type',
} as const;

/** Data that the pages for international hotels pass to each other in the key-value store. */
export const INT_HOTEL_DETAIL_KEY = 'int-hotel-detail';
export const INT_HOTEL_ORDER_DATA_KEY = 'int-hotel-data-for-place-order';

/** Keys of data that may contain passengers or an order's terms. Search forms ("-home") contain neither. */
export const passengerDataKeys: readonly string[] = [
  ...[TmcFlightSearchKey, GpSkFlightSearchKey, TmcFlightOperationKey, GpSkFlightOperationKey]
    .flatMap(keys => Object.values(keys))
    .filter(key => !key.endsWith('-home')),
  tmcPayOrderKey,
  gpSkPayOrderKey,
  ...Object.values(TrainDataKeys),
  ...Object.values(IntFlightDataKeys),
  // Outward and return flight.
  ...[0, 1].flatMap(trip => [IntFlightPageKeys.list(trip), IntFlightPageKeys.bunkList(trip)]),
  IntFlightPageKeys.fillOrder,
  ...Object.values(FlightOrderDataKeys),
  INT_HOTEL_ORDER_DATA_KEY,
];

/** Key prefix for the data of a link login. The employee token follows. */
export const gpQuendarLoginDataKey = 'gp-quendar-login-data';

/** Key prefixes for the colleagues whom the user has picked recently. The user's id follows. */
export const pickHistoryKeys = [
  'hotel_empoyee_list',
  'hotel_employee_list',
  'int_hotel_empoyee_list',
  'employee-history-key',
] as const;
/** Passengers of the last attempt to book a flight, for corporate and government users. */
export const addTravellerCacheKey = 'add_traveller_cache_key';
export const gpSkAddTravellerCacheKey = 'gp_sk_add_traveller_cache_key';
export const hotelMapInfoCacheKey = 'hotel-map-info-cache';
export const intHotelMapInfoCacheKey = 'int-hotel-map-info-cache';
/** Conditions of the current hotel search. */
export const hotelSearchParamsKey = 'hotel-search-params-cache';
export const wechatOpenidCacheKey = 'wechat-openid-cache';

export const DefaultDateKeys = {
  defaultFlightStartDate: 'defaultFlightStartDate',
  defaultFlightEndDate: 'defaultFlightEndDate',
  defaultTrainDepartureDate: 'defaultTrainDepartureDate',
} as const;

/** Whether the last user had the approval tab. Until the gateway has responded, the tab bar relies on it. */
export const approvalTabKey = 'has-approval-tab';

/** Keys of data from the pages that the last user has opened. It is removed with the session. */
export const viewedDataKeys = [
  approvalTabKey,
  hotelMapInfoCacheKey,
  intHotelMapInfoCacheKey,
  hotelSearchParamsKey,
  INT_HOTEL_DETAIL_KEY,
];

/** Places and countries that the user picked recently. The pickers show them above their lists. */
export const RecentPickKeys = {
  hotelCity: 'city_cache_tag',
  intHotelCity: 'int-history-city',
  departureStation: 'selected_departure_station',
  arrivalStation: 'selected_arrival_station',
  /** The keys for airports get the prefix "inner" (domestic) or "int" (international). */
  departureAirport: 'departure_cache_tag',
  arrivalAirport: 'arrival_cache_tag',
  nationality: 'frequency-nationality',
} as const;
