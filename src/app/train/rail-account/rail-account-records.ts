import type { ValueOf } from '@app/core/constants/value-of';
import type { TrainBookingPassenger } from '../booking-records';

/**
 * This file declares the records of accounts at 12306, the railways' ticket service, and of the travellers
 * stored in these accounts.
 */

export interface TrainAccount {
  id: string;
  /** Login name of the account: its phone number. */
  loginUsername: string;
  /** The account's password, encrypted so that only the gateway can read it. */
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
  /** Set by the app: true if the user has ticked this traveller. */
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
/** Result of verifying a passenger whose ticket is bought without the user's 12306 account. */
export interface PassengerVerification {
  passengerName: string;
  mobile?: string;
  /** The text message that the passenger has to send to the railways from the phone number `mobile`. */
  captcha?: string;
  /** "failed" if the railways couldn't verify the passenger's identity. */
  status?: string;
  /** "failed" if the railways couldn't verify the phone number. */
  mobileStatus?: string;
}

export interface SelfBuyVerifyRequest extends VerifyPassengersRequest {
  loginUsername: string;
}
/** Says whether the user's 12306 account can buy a ticket for this passenger. */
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
  /** True if the account can't store more travellers, so the user must delete some first. */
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
  /**
   * The user's next step after a failed login: "NeedCaptcha", "NeedVerifyMobile", "CheckIdentity",
   * "VerifyInTrainStationWithDoc" or another value.
   */
  operationOnLoginFail?: string;
}
