import type { PopWindowService } from '@app/core/feedback/pop-window.service';
import type { BunkInfo } from '../flight-records';
import { PurchaseExternalConfirmComponent } from './purchase-external-confirm.component';

/**
 * Asks whether the user accepts a fare without an itinerary receipt; returns true at once for all other
 * fares.
 */
export async function confirmNoReceipt(
  windows: PopWindowService,
  { purchaseFromExternal }: Pick<BunkInfo, 'purchaseFromExternal'>,
  /**
   * Whether the user can choose another fare, with an itinerary receipt (行程单), on the page behind the window.
   */
  hasOthers: boolean,
): Promise<boolean> {
  if (!purchaseFromExternal) return true;
  const { data } = await windows.show<boolean>({
    component: PurchaseExternalConfirmComponent,
    componentProps: { hasOthers },
  });
  return data === true;
}
