import type { GpIdentityVerifyItem, GpSkFlightPassenger } from '../../shared/booking-records';

/** The passenger data that the check of the official card needs. */
export type CheckedPerson = Omit<GpIdentityVerifyItem, 'verifyStatus'> &
  Pick<GpSkFlightPassenger, 'verifyResult'>;

export const checkLimitMs = 30_000;

/** Returns the data with which the gateway checks a passenger's official card. */
export const checkOf = ({
  docNo,
  docType,
  passengerName,
  verifyIdentityBankCode,
}: CheckedPerson): GpIdentityVerifyItem => ({ docNo, docType, passengerName, verifyIdentityBankCode });
