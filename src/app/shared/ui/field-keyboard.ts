import { Injectable, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Subject, debounceTime } from 'rxjs';
import { DeviceKeyboard } from '@app/core/device/keyboard';

/**
 * Shows the on-screen keyboard while a text field has the focus. It stays open when the user moves to another
 * field.
 */
@Injectable({ providedIn: 'root' })
export class FieldKeyboard {
  private readonly keyboard = inject(DeviceKeyboard);
  private readonly focusChanges = new Subject<boolean>();

  constructor() {
    // `takeUntilDestroyed` stands last, so that it also stops the timer: after a unit test, the keyboard would
    // otherwise open during the next one.
    this.focusChanges.pipe(debounceTime(220), takeUntilDestroyed()).subscribe(isFocused => {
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
