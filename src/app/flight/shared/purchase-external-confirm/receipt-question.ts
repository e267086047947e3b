import type { PopWindowService } from '@app/core/feedback/pop-window.service';
import type { BunkInfo } from '../flight-records';
import { PurchaseExternalConfirmComponent } from './purchase-external-confirm.component';

/** Whether the user takes the fare, which may come without an itinerary receipt. */
export async function acceptsReceipt(
  windows: PopWindowService,
  { purchaseFromExternal }: Pick<BunkInfo, 'purchaseFromExternal'>,
  /** Whether the page behind offers fares of our own. */
  hasOthers: boolean,
): Promise<boolean> {
  if (!purchaseFromExternal) return true;
  const { data } = await windows.show<boolean>({
    component: PurchaseExternalConfirmComponent,
    componentProps: { hasOthers },
  });
  return data === true;
}
