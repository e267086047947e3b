import type { GpIdentityVerifyItem, GpSkFlightPassenger } from '../../shared/booking-records';

/** The passenger data that the check of the official card needs. */
export type CheckedPerson = Omit<GpIdentityVerifyItem, 'verifyStatus'> &
  Pick<GpSkFlightPassenger, 'verifyResult'>;

export const checkLimitMs = 30_000;

/** Returns the passenger data that the request for a card check contains. */
export const checkOf = ({
  docNo,
  docType,
  passengerName,
  verifyIdentityBankCode,
}: CheckedPerson): GpIdentityVerifyItem => ({ docNo, docType, passengerName, verifyIdentityBankCode });
