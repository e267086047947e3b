/** The keys under which the services of this folder store their lists on the device. */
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
  dictionary: '/dict/getAllDict',
  dictionaryVersion: '/dict/getCurrentDictVersion',
} as const;
