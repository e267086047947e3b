import type { GpIdentityVerifyItem, GpSkFlightPassenger } from '../../shared/booking-records';

/** The passenger data that the check needs. */
export type CheckedPerson = Omit<GpIdentityVerifyItem, 'verifyStatus'> &
  Pick<GpSkFlightPassenger, 'verifyResult'>;

export const checkLimitMs = 30_000;

/** The check request for one passenger, without their other data. */
export const checkOf = ({
  docNo,
  docType,
  passengerName,
  verifyIdentityBankCode,
}: CheckedPerson): GpIdentityVerifyItem => ({ docNo, docType, passengerName, verifyIdentityBankCode });
