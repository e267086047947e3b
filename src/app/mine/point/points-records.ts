import type { BizType } from '@app/core/constants/api-enums';

export interface PointsAccountDetail {
  /** The points that the user can spend. */
  pointsAmount?: number;
}

export interface PointsHistoryRecord {
  /** "Adjust" for a correction, for example by customer service. All other changes come from an order. */
  pointsHistoryType: string;
  bigOrderNo?: string;
  /** Negative for points that were taken away. */
  pointsAmount?: number;
  briefInfoDescription?: string;
  createTime: string;
}

export type PointsMethod = 'None' | 'Amount' | 'Person';

/** How the bookings of one product earn points. */
export interface PointsRule {
  bizType: BizType;
  method: PointsMethod;
  /**
   * The fees and the passengers that earn points, as codes of the dictionaries "FlightFeeType" and
   * "FlightPassengerType".
   */
  feeTypes?: string[];
  passengerTypes?: string[];
  /**
   * The number of points: for each yuan if `method` is "Amount", for each passenger of an order if it is
   * "Person".
   */
  ratio?: number;
}
