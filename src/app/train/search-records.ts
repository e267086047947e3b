import type { TravelType } from '@app/core/constants/kinds';
import type { DefaultTrainRule, TrainSaleFlag } from '@app/core/constants/train';
import type { TrainOrder } from './order-records';

/** Records of a train search. It is stored as JSON between the pages, so it contains only plain data. */

/** The rules from the gateway. Groups that it leaves out keep their defaults, so none is missing. */
export type TrainRuleInfo = typeof DefaultTrainRule;

/** The departure or arrival of a trip: a station or a city. */
export interface TrainStationChoice {
  /** Code of the station, or of the city if `wasCity` is set. */
  code: string;
  name: string;
  id?: string | number;
  wasCity?: boolean;
  /** The station that the search uses, also for a city. */
  stationCode?: string;
}

export interface TrainTicket {
  /** A code of the dictionary "TrainSeatType". */
  seatType: string;
  seatName: string;
  /** In yuan. */
  price: number;
  /** Tickets left. */
  seats: number;
}

export interface TrainInfo {
  serialNumber: string | number;
  trainNo: string;
  /** High-speed trains have "GD", "D" or "C". */
  trainClass: string;
  trainClassName: string;
  fromStation: string;
  fromStationCode: string;
  toStation: string;
  toStationCode: string;
  /** "HH:mm" */
  fromTime: string;
  toTime: string;
  /** In minutes. */
  runTimeSpan: number | string;
  saleFlag: TrainSaleFlag;
  saleDateTime?: string;
  canBuyNow: boolean;
  tickets: TrainTicket[];
  /** Set by the train list. */
  lowestPrice?: number;
}

export interface TrainSearchRequest {
  /** "YYYY-MM-DD" */
  trainDate: string;
  /** Station codes. */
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
  /** Empty until a search has found trains. */
  queryId: string;
  canChangeDate?: boolean;
  /** The train that the user chose in the list. */
  trainInfo?: TrainInfo;
  /** The class chosen on the seat page; `placeBySelf` if the user's own 12306 account buys the ticket. */
  ticketInfo?: TrainTicket;
  placeBySelf?: boolean;
  /** The search is for changing the selected tickets of `order`. */
  isChangeOrder?: boolean;
  order?: TrainOrder;
}
