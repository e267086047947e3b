import type { GpIdentityVerifyItem } from '../../shared/booking-records';

/** Adds the results of an identity check to the passengers; those without a result stay unchanged. */
export function withIdentityAnswers<T extends GpIdentityVerifyItem>(
  passengers: readonly T[],
  answers: readonly (GpIdentityVerifyItem | null)[],
): T[] {
  return passengers.map(passenger => {
    const answer = answers.find(
      item => item?.docType === passenger.docType && item?.docNo === passenger.docNo,
    );
    return answer ? { ...passenger, verifyStatus: answer.verifyStatus } : passenger;
  });
}
