import type { GpIdentityVerifyItem } from '../../shared/booking-records';

/** The passengers with what an identity check says about them; whoever it leaves out stays as they were. */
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
