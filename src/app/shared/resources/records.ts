/** Reference data as the gateway sends it; fields that are not listed pass through untouched. */

export interface ResourceVersionInfo {
  resourceName: string;
  version?: number;
}

export interface BankRecord {
  bin: string;
  code?: string;
  nameCn: string;
  nameEnShort?: string;
}

export interface BudgetUnitRecord {
  code: string;
  name: string;
}

export interface AirlineRecord {
  code: string;
  nameCn: string;
  nameEn?: string;
}

export interface PlaneTypeRecord {
  code: string;
  name: string;
  /** Names the size class, such as "中型机". */
  type?: string;
}

export interface InsuranceProduct {
  code?: string;
  /** A code of the dictionary "InsuranceType". */
  type: string;
  price: number;
  description: string;
}

export interface AirportRecord {
  code: string;
  name?: string;
  nameCnShort?: string;
  cityCode?: string;
  cityIataCode?: string;
  innerCityCode?: string;
  cityName?: string;
  cityNameCn?: string;
  cityPinYin?: string;
  cityFirstLetter?: string;
  /** Greater is more popular; cities with 0 or less are no hot cities. */
  cityHotIndex?: number;
  cityInternationalHotIndex?: number | string;
  continentCode?: string;
  countryCode?: string;
  countryNameCnShort?: string;
  wasDomestic?: boolean;
  wasInternational?: boolean;
  /** Set on the copies for pickers: whether the item stands for its city or for the airport. */
  isCity?: boolean;
}

export interface CityGroup {
  cities: AirportRecord[];
  allCities: AirportRecord[];
  hotCities: AirportRecord[];
  /** For each first letter, the index in `allCities` of its first city. */
  keysMap: Map<string, number>;
}

export interface CityItem {
  cityName?: string;
  innerCityCode?: string;
  cityCode?: string;
  code: string;
  name?: string;
  countryCode?: string;
  wasDomestic?: boolean;
  wasInternational?: boolean;
  isCity: boolean;
  cityFirstLetter?: string;
}

export interface TrainCityRecord {
  id?: string | number;
  code: string;
  name: string;
  pinyinName?: string;
  hotIndex?: number;
}

export interface TrainStationRecord {
  id?: string | number;
  code: string;
  name: string;
  cityCode?: string;
  cityName?: string;
  namePinYin?: string;
  namePinYinShort?: string;
}

export interface TrainCityList {
  cities?: TrainCityRecord[];
  version?: number;
}

export interface TrainStationList {
  stations?: TrainStationRecord[];
  version?: number;
}

export interface HotelCityRecord {
  code: string;
  name: string;
  pinyinName?: string;
  pinyinShortName?: string;
}

export interface HotelCityList {
  cities?: HotelCityRecord[];
  version?: number;
}

/** The places in a city by which hotels can be filtered. A missing list counts as empty. */
export interface HotelCityBaseInfo {
  counties?: { name: string; code: string }[];
  businessZones?: { nameCn: string }[];
  metros?: HotelMetroLine[];
  /** Stations, airports and the like by kind, such as "RailwayStation". */
  hotPorts?: { typeName: string; hotPorts?: { name: string }[] }[];
}

export interface HotelMetroLine {
  name: string;
  stations?: { name: string; code: string }[];
}

/** Province, city, district, street; the last level has no `children`. */
export interface AreaNode {
  code: string;
  name: string;
  children?: AreaNode[];
}

export interface DictItem {
  code: string;
  nameCn: string;
}

export interface Dictionary {
  dictVersion?: number | string;
  dictBunch?: Record<string, DictItem[]>;
}
