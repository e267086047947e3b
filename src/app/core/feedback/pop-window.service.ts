import { Injectable, inject } from '@angular/core';
import { ModalController } from '@app/core/feedback/overlay-controllers';
import type { ModalOptions } from '@ionic/angular';
import { ModalAnimations } from './modal-animations';

export interface PopWindowResult<T> {
  data?: T;
  role?: string;
}

export interface PopWindowOptions extends ModalOptions {
  /** Whether the user still is where the window belongs: it takes a moment to open. */
  isWanted?: () => boolean;
}

/** The role with which a window ends that came too late to be shown. */
export const missedWindow = 'missed';

/** Modal windows in the app's own look. */
@Injectable({ providedIn: 'root' })
export class PopWindowService {
  private readonly controller = inject(ModalController);

  /** Resolves with what the window closes with. */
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
    // A window that cannot open never closes either: the caller has to hear of it.
    const result = await Promise.race([closed, presented.then(() => closed)]);
    onDismiss?.(result.data);
    return result;
  }

  /** Closes the top window; what it answers is the `data` of the result. */
  async dismiss(result: { data?: unknown } = { data: {} }): Promise<void> {
    await (await this.controller.getTop())?.dismiss(result.data);
  }
}

export { PopWindowService as CommonPopWindowService };
