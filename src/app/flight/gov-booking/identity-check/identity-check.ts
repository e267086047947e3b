import type { GpIdentityVerifyItem, GpSkFlightPassenger } from '../../shared/booking-records';

/** What the check needs of a passenger. */
export type CheckedPerson = Omit<GpIdentityVerifyItem, 'verifyStatus'> &
  Pick<GpSkFlightPassenger, 'verifyResult'>;

export const checkLimitMs = 30_000;

/** The question about one passenger, without anything else that is known of them. */
export const checkOf = ({
  docNo,
  docType,
  passengerName,
  verifyIdentityBankCode,
}: CheckedPerson): GpIdentityVerifyItem => ({ docNo, docType, passengerName, verifyIdentityBankCode });
