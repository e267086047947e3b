import { Injectable } from '@angular/core';
import { Capacitor, PluginListenerHandle } from '@capacitor/core';
import type { KeyboardInfo, KeyboardPlugin } from '@capacitor/keyboard';
import { EMPTY, Observable, share } from 'rxjs';
import { pluginEvents } from './plugin-events';

const load = () => import('@capacitor/keyboard');

function keyboardEvents<T>(
  add: (keyboard: KeyboardPlugin, listener: (event: T) => void) => Promise<PluginListenerHandle>,
): Observable<T> {
  if (!Capacitor.isNativePlatform()) return EMPTY;
  return pluginEvents<T>(async listener => add((await load()).Keyboard, listener)).pipe(share());
}

/** State of the on-screen keyboard. Browsers send no events, so there `isVisible` stays false. */
@Injectable({ providedIn: 'root' })
export class DeviceKeyboard {
  readonly willShow$ = keyboardEvents<KeyboardInfo>((keyboard, listener) =>
    keyboard.addListener('keyboardWillShow', listener),
  );
  readonly didShow$ = keyboardEvents<KeyboardInfo>((keyboard, listener) =>
    keyboard.addListener('keyboardDidShow', listener),
  );
  readonly didHide$ = keyboardEvents<void>((keyboard, listener) =>
    keyboard.addListener('keyboardDidHide', listener),
  );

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
