import { Injectable, inject } from '@angular/core';
import { Subject, debounceTime } from 'rxjs';
import { DeviceKeyboard } from '@app/core/device/keyboard';

/** Opens and closes the on-screen keyboard with the focus of fields; between two fields it stays open. */
@Injectable({ providedIn: 'root' })
export class FieldKeyboard {
  private readonly keyboard = inject(DeviceKeyboard);
  private readonly focusChanges = new Subject<boolean>();

  constructor() {
    this.focusChanges.pipe(debounceTime(220)).subscribe(isFocused => {
      if (isFocused) void this.keyboard.show();
      else if (this.keyboard.isVisible && !document.activeElement?.matches('input, textarea')) {
        void this.keyboard.hide();
      }
    });
  }

  follow(isFocused: boolean): void {
    this.focusChanges.next(isFocused);
  }
}
