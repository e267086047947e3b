// Keys of stored data that stays until the user taps 清除缓存. All other keys are in `storage-keys.ts`, which
// loads when the app starts; this file loads later.

/** Keys of the reference lists from the gateway. Only the service of a list writes its entry. */
export const ResourceCacheKeys = {
  airline: 'airline_cache',
  airport: 'airport_cache',
  intAirport: 'int_airport_cache',
  bank: 'bank_cache',
  budgetUnit: 'budget_unit_cache',
  planeType: 'plane_type_cache',
  trainCity: 'train_city_cache',
  trainStation: 'train_station_cache',
  trainReservationNotice: 'train_reservation_notice_cache',
  trainCityGroup: 'train-city-group',
  trainStationList: 'trainStation',
  hotelCityGroup: 'hotel-city-list-cache',
  hotelBrands: 'hotel-brand-cache-tag',
  intHotelCities: 'int-hotel-city-list-cache',
  dictionary: '/dict/getAllDict',
  dictionaryVersion: '/dict/getCurrentDictVersion',
} as const;

/** Key for the last input in the flight search form of company users. */
export const flightHomeFormKey = 'flight-home';
/** The last hotel search. The key is followed by "-" and the user's id. */
export const hotelHomeSearchKey = 'hotel-home-search';
/**
 * Keys for the bank and the paying unit that the user has picked on a list page. The form that opened the
 * list page reads them.
 */
export const selected_bank_key = 'selected_bank_key';
export const SELECTED_BUDGET_KEY = 'selected_budget_key';
/** The chapter and the article that the user opened in the travel rules for civil servants. */
export const guideListKey = 'GuideListData';
export const guideDetailKey = 'GuideDetailData';
/** The railway login looks for a 12306 account under this key when it opens, but no page stores one. */
export const railLoginOptionsKey = '12306-login';

/**
 * Places and countries that were picked recently on this device, by any user. The pickers show them above their
 * lists.
 */
export const RecentPickKeys = {
  hotelCity: 'city_cache_tag',
  intHotelCity: 'int-history-city',
  departureStation: 'selected_departure_station',
  arrivalStation: 'selected_arrival_station',
  /** The airport pickers put "inner" (domestic) or "int" (international) before this key and the next one. */
  departureAirport: 'departure_cache_tag',
  arrivalAirport: 'arrival_cache_tag',
  nationality: 'frequency-nationality',
} as const;

/** Keys for the colleagues whom the user has picked recently. The user's id is appended to the key. */
export type PickHistoryKey =
  'hotel_empoyee_list' | 'hotel_employee_list' | 'int_hotel_empoyee_list' | 'employee-history-key';
