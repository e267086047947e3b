/** Reference data from the gateway. The records may have more fields than listed here. */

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
  /** A text that contains "大型机", "中型机", "小型机" or "支线". */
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
  /** The popularity of the city: a greater number is more popular. 0 or less if it isn't a popular city. */
  cityHotIndex?: number;
  cityInternationalHotIndex?: number | string;
  continentCode?: string;
  countryCode?: string;
  countryNameCnShort?: string;
  wasDomestic?: boolean;
  wasInternational?: boolean;
  /**
   * Whether the entry stands for a whole city, not for a single airport. The gateway doesn't send this field.
   */
  isCity?: boolean;
}

export interface CityGroup {
  cities: AirportRecord[];
  allCities: AirportRecord[];
  hotCities: AirportRecord[];
  /** For each first letter, the index in `allCities` of the first city with that letter. */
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

/** The districts, business areas, metro lines and stations by which hotels of a city can be filtered. */
export interface HotelCityBaseInfo {
  counties?: { name: string; code: string }[];
  businessZones?: { nameCn: string }[];
  metros?: HotelMetroLine[];
  /** Railway stations, airports and similar places, grouped by kind. */
  hotPorts?: { typeName: string; hotPorts?: { name: string }[] }[];
}

export interface HotelMetroLine {
  name: string;
  stations?: { name: string; code: string }[];
}

/** A province, city, district or street. `children` are the areas within it. */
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
