import type { ValueOf } from '@app/core/constants/value-of';
import type { TrainBookingPassenger } from '../booking-records';

/** Accounts at 12306, the ticketing service of the railways. */

export interface TrainAccount {
  id: string;
  /** The mobile number that the account is bound to. */
  loginUsername: string;
  /** Sealed: only the gateway can open it. */
  loginPassword?: string;
}
export interface TrainAccountList {
  accounts?: TrainAccount[];
  lastLoginValid?: boolean;
  lastLoginAccountId?: string;
}

export interface TrainAccountTraveler {
  passengerName: string;
  docTypeName: string;
  docNo: string;
  mobileVerifySuccess?: boolean;
  identityVerifySuccess?: boolean;
  /** Set by the app. */
  checked?: boolean;
}
export const TrainTravelerQueryType = { normal: 'NORMAL', refresh: 'REFRESH' } as const;
export interface TravelerQuery {
  /** The login name of the account. */
  identity: string;
  queryType: ValueOf<typeof TrainTravelerQueryType>;
}
export type TravelerDeletion = TrainAccountTraveler & { identity: string };
export interface TravelerDeletionOutcome {
  success: boolean;
  message: string;
}

export interface VerifyPassengersRequest {
  passengers: TrainBookingPassenger[];
}
/** What the railways say of a passenger whom our agents book. */
export interface PassengerVerification {
  passengerName: string;
  mobile?: string;
  /** To be sent from this number. */
  captcha?: string;
  /** "failed" when the identity isn't verified. */
  status?: string;
  /** "failed" when the number isn't verified. */
  mobileStatus?: string;
}

export interface SelfBuyVerifyRequest extends VerifyPassengersRequest {
  loginUsername: string;
}
/** What they say of a passenger whom the account's owner books. */
export interface SelfBuyPassenger {
  passengerName: string;
  docNo: string;
  message?: string;
  matchOperationSuccess?: boolean;
  needSendCaptcha?: boolean;
  captcha?: string;
}
export interface SelfBuyVerifyAnswer {
  success: boolean;
  passengers?: SelfBuyPassenger[];
  /** The account is full. */
  deleteTravelerNeeded?: boolean;
  numberOfTravelersNeedDeleted?: number;
}

export const SelfBuyVerifyFailType = { error: 'ERROR', limit: 'LIMIT', unverified: 'UNVERIFIED' } as const;
export type SelfBuyVerifyFailType = ValueOf<typeof SelfBuyVerifyFailType>;
export interface SelfBuyVerifyResult {
  success: boolean;
  numberOfTravelersNeedDeleted?: number;
  verifyFaildType?: SelfBuyVerifyFailType;
  verifyFaildMsg?: string;
  mobileUnverified?: SelfBuyPassenger[];
}

export interface TrainLoginRequest {
  identity: string;
  password: string;
  autoLoginNextTime: boolean;
  isAgree?: boolean;
  mobile?: string;
  captcha?: string;
}
export interface TrainLoginResult {
  success: boolean;
  description?: string;
  /** "NeedCaptcha", "NeedVerifyMobile", "CheckIdentity", "VerifyInTrainStationWithDoc" or another. */
  operationOnLoginFail?: string;
}
