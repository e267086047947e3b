import type { TravelType } from '@app/core/constants/kinds';
import type { DefaultTrainRule, TrainSaleFlag } from '@app/core/constants/train';
import type { TrainOrder } from './order-records';

/** What carries a train search from page to page. Stored whole, so everything in it is plain data. */

/** The rules of the gateway; every group is there, since those that it leaves out stay as they were. */
export type TrainRuleInfo = typeof DefaultTrainRule;

/** Either end of a journey. */
export interface TrainStationChoice {
  /** Of the station, or of the city when `wasCity` is set. */
  code: string;
  name: string;
  id?: string | number;
  wasCity?: boolean;
  /** The station that stands for this end. */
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
  /** High-speed trains are "GD", "D" and "C". */
  trainClass: string;
  trainClassName: string;
  fromStation: string;
  fromStationCode: string;
  toStation: string;
  toStationCode: string;
  /** "HH:mm" */
  fromTime: string;
  toTime: string;
  /** Minutes. */
  runTimeSpan: number | string;
  saleFlag: TrainSaleFlag;
  saleDateTime?: string;
  canBuyNow: boolean;
  tickets: TrainTicket[];
  /** Set by the list. */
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
  /** Names this answer in the requests of a booking. */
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
  /** Empty until trains were found. */
  queryId: string;
  canChangeDate?: boolean;
  /** Chosen on the list. */
  trainInfo?: TrainInfo;
  /** Chosen on the seat page, with the way of booking: the traveller's own rail account or our agents. */
  ticketInfo?: TrainTicket;
  placeBySelf?: boolean;
  /** A change of this order's selected tickets. */
  isChangeOrder?: boolean;
  order?: TrainOrder;
}
