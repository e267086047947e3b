import { AlertController, ToastController } from '@app/core/feedback/overlay-controllers';
import { escapeHtml } from '../feedback/escape-html';
import type { Logger } from '../logging/logger';
import { isBusinessError } from './app-error';

async function showToast(message: string): Promise<void> {
  const toast = await new ToastController().create({
    message,
    duration: 2000,
    position: 'bottom',
    cssClass: 'toast-css',
    keyboardClose: true,
  });
  await toast.present();
  // Its leaving would take the focus from a field in which the user types again.
  toast.keyboardClose = false;
}

async function showAlert(message: string): Promise<void> {
  const alert = await new AlertController().create({ message: escapeHtml(message) });
  await alert.present();
}

export const BusinessErrorHandler = {
  /** Shows what the gateway refused. Every other failure was already shown by the HTTP chain. */
  handleError(error: unknown, tag: string, logger: Logger, toast = true, alert = false): void {
    if (!isBusinessError(error)) return;
    logger.warn(tag, error);
    if (toast) void showToast(error.message);
    else if (alert) void showAlert(error.message);
  },
};

export { BusinessErrorHandler as BusinessErrorUtils };
