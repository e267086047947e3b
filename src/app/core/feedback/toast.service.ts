/*
 * Shows toasts one at a time. The `show` methods end in `present`, which opens each toast through
 * the shared `latestToast`, closes the previous one and waits until the new one has closed.
 * `createToast` alone only creates a toast: its caller must present it, and `latestToast` doesn't
 * know of it.
 */
import { Injectable, inject } from '@angular/core';
import { ToastController } from '@app/core/feedback/overlay-controllers';
import type { ToastOptions } from '@ionic/angular';
import { latestToast } from './latest-overlay';

export interface AppToastOptions extends ToastOptions {
  showCancelButton?: boolean;
}

/** Shows short messages, always as plain text. */
@Injectable({ providedIn: 'root' })
export class ToastService {
  private readonly controller = inject(ToastController);

  /** Resolves when the toast has closed. */
  async show(options: AppToastOptions): Promise<void> {
    // `options` comes last, so a caller's `duration` of 5000 replaces the 2000 here.
    await this.present({
      duration: 2000,
      position: 'bottom',
      cssClass: 'toast-css',
      showCancelButton: false,
      ...options,
    });
  }

  showToast(
    message = '',
    showCancelButton = false,
    position: ToastOptions['position'] = 'bottom',
    cssClass = 'toast-css',
    duration = 2000,
  ): Promise<void> {
    return this.present({ message, showCancelButton, position, cssClass, duration });
  }

  showSingleToast(message = '', showCancelButton = false, duration = 2000): Promise<void> {
    // Without `position` and `cssClass`, Ionic's own defaults apply, unlike in `showToast`.
    return this.present({ message, showCancelButton, duration });
  }

  createToast({ showCancelButton, ...options }: AppToastOptions): Promise<HTMLIonToastElement> {
    if (showCancelButton) {
      const close = {
        side: 'end',
        text: '关闭',
        cssClass: 'mv-toast',
        handler: () => void this.dismiss(),
      } as const;
      // `options` is a rest copy, so the caller's object and its array of buttons stay unchanged.
      options.buttons = [...(options.buttons ?? []), close];
    }
    return this.controller.create(options);
  }

  async dismiss(): Promise<void> {
    await (await this.controller.getTop())?.dismiss();
  }

  private async present(options: AppToastOptions): Promise<void> {
    const toast = await latestToast.open(async () => {
      // Must run before the new toast is created, since `dismiss` closes whichever toast is on
      // top.
      await this.dismiss();
      return this.createToast(options);
    });
    // If another toast has already replaced this one, `onDidDismiss` would never resolve.
    if (toast.isConnected) await toast.onDidDismiss();
  }
}
