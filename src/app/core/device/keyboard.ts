import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import type { KeyboardInfo } from '@capacitor/keyboard';
import { fromEvent } from 'rxjs';

const load = () => import('@capacitor/keyboard');

/** State of the on-screen keyboard. Browsers send no events, so there `isVisible` stays false. */
@Injectable({ providedIn: 'root' })
export class DeviceKeyboard {
  // The plug-in also sends its events to the window, where Ionic listens, too.
  readonly willShow$ = fromEvent<Event & KeyboardInfo>(window, 'keyboardWillShow');
  readonly didShow$ = fromEvent<Event & KeyboardInfo>(window, 'keyboardDidShow');
  readonly didHide$ = fromEvent(window, 'keyboardDidHide');

  isVisible = false;

  constructor() {
    this.willShow$.subscribe(() => (this.isVisible = true));
    this.didHide$.subscribe(() => (this.isVisible = false));
  }

  async show(): Promise<void> {
    // iOS opens the keyboard itself when a field gets the focus.
    if (Capacitor.getPlatform() === 'android') await (await load()).Keyboard.show();
  }

  /** Shows the bar with "完成" above the keyboard of an iPhone. Number pads have no other key that closes them. */
  async showDoneKey(): Promise<void> {
    await (await load()).Keyboard.setAccessoryBarVisible({ isVisible: true });
  }

  async hide(): Promise<void> {
    // The plug-in may reject if the keyboard is already hidden.
    if (Capacitor.isNativePlatform()) await (await load()).Keyboard.hide().catch(() => undefined);
    else if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
  }
}
