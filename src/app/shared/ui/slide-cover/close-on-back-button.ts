import { DestroyRef, inject } from '@angular/core';
import { Platform } from '@ionic/angular/platform';

/** Below the framework's own windows (100), above the page itself. */
const priority = 90;

/** The way back, of the phone or the browser, closes an open panel before it leaves the page. */
export function closeOnBackButton(isOpen: () => boolean, close: () => void): void {
  const listening = inject(Platform).backButton.subscribe(event => {
    if (isOpen()) event.register(priority, close);
  });
  inject(DestroyRef).onDestroy(() => listening.unsubscribe());
}
