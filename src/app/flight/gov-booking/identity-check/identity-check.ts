import type { GpIdentityVerifyItem, GpSkFlightPassenger } from '../../shared/booking-records';

/** The passenger data that the check of the official card needs. */
export type PersonToCheck = Omit<GpIdentityVerifyItem, 'verifyStatus'> &
  Pick<GpSkFlightPassenger, 'verifyResult'>;

export const checkLimitMs = 30_000;

/** Returns the data with which the gateway checks a passenger's official card. */
export const cardCheckRequest = ({
  docNo,
  docType,
  passengerName,
  verifyIdentityBankCode,
}: PersonToCheck): GpIdentityVerifyItem => ({ docNo, docType, passengerName, verifyIdentityBankCode });
