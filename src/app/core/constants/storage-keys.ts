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

// Keys under which pages hand data to each other.
export const TmcFlightSearchKey = searchKeys('tmc-flight-search-key');
export const GpSkFlightSearchKey = searchKeys('gp-sk-flight-search-key');
export const TmcFlightOperationKey = operationKeys('tmc-flight');
export const GpSkFlightOperationKey = operationKeys('gp-sk-flight');
export const tmcPayOrderKey = 'tmc_pay_order_key';
export const gpSkPayOrderKey = 'gp_sk_pay_order_key';

/** Orders of which the user hasn't heard what became of them. */
export const unconfirmedOrdersKey = 'orders-in-doubt';

/** What train pages leave for each other in the key-value store. */
export const TrainDataKeys = {
  /** The search in progress. */
  search: 'search-train-cache',
  /** A search for a change, below the page of its order. */
  operation: 'operation-train-cache',
  order: 'trainOrder',
  passenger: 'passenger',
  insurance: 'train-order-insurance',
} as const;

/** Where the pages of a search for flights abroad leave what was chosen for the next one. */
export const IntFlightPageKeys = {
  list: (tripIndex: number) => `flight-list${tripIndex}`,
  bunkList: (tripIndex: number) => `bunk-list${tripIndex}`,
  fillOrder: 'flight-fill-order',
} as const;

/** What the pages of an international flight order leave for each other in the key-value store. */
export const IntFlightDataKeys = {
  order: 'int-flight-order-detail',
  insurance: 'int-insurance-info',
  passenger: 'passenger',
} as const;

/** What the pages of a flight order leave for each other, and for a booking that replaces it. */
export const FlightOrderDataKeys = {
  insurance: 'insuranceOrder',
  traces: 'distribution_traces_cache',
  research: 'research_key',
  travelType: 'flight-travel-type',
} as const;

/** What the pages of hotels abroad leave for each other in the key-value store. */
export const INT_HOTEL_DETAIL_KEY = 'int-hotel-detail';
export const INT_HOTEL_ORDER_DATA_KEY = 'int-hotel-data-for-place-order';

/** Data with the passengers of an order, or its terms; only the search forms hold none. */
export const passengerDataKeys: readonly string[] = [
  ...[TmcFlightSearchKey, GpSkFlightSearchKey, TmcFlightOperationKey, GpSkFlightOperationKey]
    .flatMap(keys => Object.values(keys))
    .filter(key => !key.endsWith('-home')),
  tmcPayOrderKey,
  gpSkPayOrderKey,
  ...Object.values(TrainDataKeys),
  ...Object.values(IntFlightDataKeys),
  // Out and back.
  ...[0, 1].flatMap(trip => [IntFlightPageKeys.list(trip), IntFlightPageKeys.bunkList(trip)]),
  IntFlightPageKeys.fillOrder,
  ...Object.values(FlightOrderDataKeys),
  INT_HOTEL_ORDER_DATA_KEY,
];

/** Followed by a suffix of the caller. */
export const gpQuendarLoginDataKey = 'gp-quendar-login-data';

// Keys of the key-value store.
/** Lists of colleagues whom users of this device have picked; the id of the user follows. */
export const pickHistoryKeys = [
  'hotel_empoyee_list',
  'hotel_employee_list',
  'int_hotel_empoyee_list',
  'employee-history-key',
] as const;
/** Whom the last attempt to book a flight was for, by line. */
export const addTravellerCacheKey = 'add_traveller_cache_key';
export const gpSkAddTravellerCacheKey = 'gp_sk_add_traveller_cache_key';
export const hotelMapInfoCacheKey = 'hotel-map-info-cache';
export const intHotelMapInfoCacheKey = 'int-hotel-map-info-cache';
/** The search for hotels in progress. */
export const hotelSearchParamsKey = 'hotel-search-params-cache';
export const wechatOpenidCacheKey = 'wechat-openid-cache';

export const DefaultDateKeys = {
  defaultFlightStartDate: 'defaultFlightStartDate',
  defaultFlightEndDate: 'defaultFlightEndDate',
  defaultTrainDepartureDate: 'defaultTrainDepartureDate',
} as const;

/** Whether the last user had a tab for approvals. */
export const approvalTabKey = 'has-approval-tab';

/** What the last user looked at, for the page that shows it. */
export const viewedDataKeys = [
  approvalTabKey,
  hotelMapInfoCacheKey,
  intHotelMapInfoCacheKey,
  hotelSearchParamsKey,
  INT_HOTEL_DETAIL_KEY,
];

/** Places and countries that the user has picked lately, on top of the lists to pick from. */
export const RecentPickKeys = {
  hotelCity: 'city_cache_tag',
  intHotelCity: 'int-history-city',
  departureStation: 'selected_departure_station',
  arrivalStation: 'selected_arrival_station',
  /** These two follow "inner" or "int". */
  departureAirport: 'departure_cache_tag',
  arrivalAirport: 'arrival_cache_tag',
  nationality: 'frequency-nationality',
} as const;
