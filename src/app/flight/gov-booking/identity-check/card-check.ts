import type { PopWindowService } from '@app/core/feedback/pop-window.service';
import type { GpIdentityVerifyItem } from '../../shared/booking-records';
import { IdentityVerifyStatus } from '../../shared/flight-codes';
import { BankCardRecognitionComponent } from './bank-card-recognition.component';

/**
 * Checks a passenger's official card. Returns `undefined` if the card was refused or the user closed the
 * window.
 */
export async function checkCard(
  windows: PopWindowService,
  passenger: GpIdentityVerifyItem,
): Promise<(GpIdentityVerifyItem | null)[] | undefined> {
  const { data: answers } = await windows.show<(GpIdentityVerifyItem | null)[]>({
    component: BankCardRecognitionComponent,
    componentProps: { passengers: [passenger] },
  });
  const isRefused = answers?.some(answer => answer?.verifyStatus === IdentityVerifyStatus.Failure);
  return isRefused ? undefined : answers;
}
