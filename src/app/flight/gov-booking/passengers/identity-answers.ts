import type { GpIdentityVerifyItem } from '../../shared/booking-records';

/** An answer holds for the very name, document and bank that were asked about. */
const keyOf = (item: GpIdentityVerifyItem): string =>
  [item.docType, item.docNo, item.passengerName, item.verifyIdentityBankCode].map(part => part ?? '').join();

/** The passengers with what an identity check says about them; whoever it leaves out stays as they were. */
export function withIdentityAnswers<T extends GpIdentityVerifyItem>(
  passengers: readonly T[],
  answers: readonly (GpIdentityVerifyItem | null)[],
): T[] {
  return passengers.map(passenger => {
    const answer = answers.find(item => item && keyOf(item) === keyOf(passenger));
    return answer ? { ...passenger, verifyStatus: answer.verifyStatus } : passenger;
  });
}
