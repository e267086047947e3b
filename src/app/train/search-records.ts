import type { TravelType } from '@app/core/constants/kinds';
import type { DefaultTrainRule, TrainSaleFlag } from '@app/core/constants/train';
import type { TrainOrder } from './order-records';

/**
 * This file declares the records of a train search. The app stores them as JSON, so they can't contain
 * functions or `Date` objects.
 */

/**
 * Rules for booking, changing and refunding trains. Rules that the gateway leaves out are taken from
 * `DefaultTrainRule`.
 */
export type TrainRuleInfo = typeof DefaultTrainRule;

/** The departure or arrival of a trip: a station or a city. */
export interface TrainStationChoice {
  /** Code of the station, or code of the city if `wasCity` is true. */
  code: string;
  name: string;
  id?: string | number;
  wasCity?: boolean;
  /** Code of the station that the search request uses. For a city, this is one of its stations. */
  stationCode?: string;
}

export interface TrainTicket {
  /** A code of the dictionary "TrainSeatType". */
  seatType: string;
  seatName: string;
  /** Price of one ticket, in yuan. */
  price: number;
  /** Number of tickets left. */
  seats: number;
}

export interface TrainInfo {
  serialNumber: string | number;
  trainNo: string;
  /** Type of the train. High-speed trains have "GD", "D" or "C". */
  trainClass: string;
  trainClassName: string;
  fromStation: string;
  fromStationCode: string;
  toStation: string;
  toStationCode: string;
  /** Departure time, "HH:mm". */
  fromTime: string;
  toTime: string;
  /** Travel time in minutes. */
  runTimeSpan: number | string;
  saleFlag: TrainSaleFlag;
  saleDateTime?: string;
  canBuyNow: boolean;
  tickets: TrainTicket[];
  /** Set by the train list: the price that the list shows. */
  lowestPrice?: number;
}

export interface TrainSearchRequest {
  /** "YYYY-MM-DD" */
  trainDate: string;
  /** Codes of the departure and the arrival station. */
  fromStation: string;
  toStation: string;
}

export interface TrainSearchResult {
  /** Id of this search result, which the order request has to contain. */
  queryId: string;
  trainInfoList: TrainInfo[];
}

export interface TrainSearchContext {
  isOnBusiness: boolean;
  travelType: TravelType;
  trainDate: string;
  fromStation: TrainStationChoice;
  toStation: TrainStationChoice;
  onlyHyperTrain?: boolean;
  trainRule?: Partial<TrainRuleInfo>;
  /** Id of the last search result. Empty until a search has found trains. */
  queryId: string;
  /** When the response to that search arrived, in milliseconds since 1970. */
  foundAt?: number;
  canChangeDate?: boolean;
  /** The train that the user chose in the train list. */
  trainInfo?: TrainInfo;
  /** The seat class that the user chose on the seat page. */
  ticketInfo?: TrainTicket;
  placeBySelf?: boolean;
  /**
   * True for a ticket change: the user searches for another train for the tickets of `order` that are
   * selected (`isSelected`).
   */
  isChangeOrder?: boolean;
  order?: TrainOrder;
}
