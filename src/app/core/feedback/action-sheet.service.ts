/*
 * Shows choices as an action sheet with a cancel button. `present` resolves once the sheet is
 * open, not when the user chooses: the choice arrives through `handler`, which cancelling never
 * calls.
 */
import { Injectable, inject } from '@angular/core';
import { ActionSheetController } from '@app/core/feedback/overlay-controllers';

@Injectable({ providedIn: 'root' })
export class ActionSheetService {
  private readonly controller = inject(ActionSheetController);

  async present<T extends { value: string }>(
    items: readonly T[],
    handler: (item: T) => void,
    header?: string,
    cssClass?: string | string[],
    /** Text of the selected item. */
    current?: string,
  ): Promise<void> {
    const sheet = await this.controller.create({
      header,
      cssClass,
      mode: 'ios',
      buttons: [
        ...items.map(item => ({
          text: item.value,
          cssClass: item.value === current ? 'action-sheet-selected' : undefined,
          // The result is passed on to Ionic, which keeps the sheet open if it is false.
          handler: () => handler(item),
        })),
        { text: '取消', role: 'cancel' },
      ],
    });
    await sheet.present();
  }
}
