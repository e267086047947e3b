import { AlertController, ToastController } from '@app/core/feedback/overlay-controllers';
import { escapeHtml } from '../feedback/escape-html';
import { latestToast } from '../feedback/latest-overlay';
import type { Logger } from '../logging/logger';
import { isBusinessError } from './app-error';
import { isLoadingSilently } from './load-silently';

async function showToast(message: string): Promise<void> {
  const controller = new ToastController();
  const toast = await latestToast.open(async () => {
    const next = await controller.create({
      message,
      duration: 2000,
      position: 'bottom',
      cssClass: 'toast-css',
      keyboardClose: true,
    });
    const earlier = await controller.getTop();
    // The reason for the location permission stands at the top, and must stay while the phone asks for it.
    if (earlier?.position === 'bottom') await earlier.dismiss();
    return next;
  });
  // `keyboardClose` hides the phone's keyboard when the toast opens. Without this line, it would do so again
  // when the toast closes. By then the user may be typing.
  toast.keyboardClose = false;
}

async function showAlert(message: string): Promise<void> {
  const alert = await new AlertController().create({ message: escapeHtml(message) });
  await alert.present();
}

export const BusinessErrorHandler = {
  /**
   * Shows a business error, but not of a request that the user hasn't asked for. The HTTP interceptors have
   * already shown all other failures.
   */
  handleError(error: unknown, tag: string, logger: Logger, toast = true, alert = false): void {
    if (!isBusinessError(error)) return;
    logger.warn(tag, error);
    if (isLoadingSilently()) return;
    if (toast) void showToast(error.message);
    else if (alert) void showAlert(error.message);
  },
};

export { BusinessErrorHandler as BusinessErrorUtils };
