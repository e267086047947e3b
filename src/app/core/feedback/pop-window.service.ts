import { Injectable, inject } from '@angular/core';
import { ModalController } from '@app/core/feedback/overlay-controllers';
import type { ModalOptions } from '@ionic/angular';
import { ModalAnimations } from './modal-animations';

export interface PopWindowResult<T> {
  data?: T;
  role?: string;
}

export interface PopWindowOptions extends ModalOptions {
  /**
   * Returns whether the user is still on the page that opens the window. If not, the window isn't shown. The
   * service calls this when it has created the window, which takes a moment.
   */
  isWanted?: () => boolean;
}

/** Role of the result if the window was not shown, because the user had left the page. */
export const missedWindow = 'missed';

/** Opens modal windows in the app's own style. */
@Injectable({ providedIn: 'root' })
export class PopWindowService {
  private readonly controller = inject(ModalController);

  /** Resolves with the data that the window closes with. */
  async show<T = unknown>(
    { isWanted, ...modalOptions }: PopWindowOptions,
    animated = true,
    onDismiss?: (data: T | undefined) => void,
  ): Promise<PopWindowResult<T>> {
    const modal = await this.controller.create({
      cssClass: 'custom-modal',
      ...(animated && {
        enterAnimation: ModalAnimations.scaleUpEnter,
        leaveAnimation: ModalAnimations.scaleUpLeave,
      }),
      mode: 'ios',
      ...modalOptions,
    });
    if (isWanted?.() === false) {
      modal.remove();
      return { role: missedWindow };
    }
    const closed = modal.onDidDismiss<T>();
    const presented = modal.present();
    // If the window can't open, `closed` never resolves. `presented` then rejects, and so does this method.
    const result = await Promise.race([closed, presented.then(() => closed)]);
    onDismiss?.(result.data);
    return result;
  }

  /** Closes the top window. The `show` that opened it then returns `result.data`. */
  async dismiss(result: { data?: unknown } = { data: {} }): Promise<void> {
    await (await this.controller.getTop())?.dismiss(result.data);
  }
}

export { PopWindowService as CommonPopWindowService };
