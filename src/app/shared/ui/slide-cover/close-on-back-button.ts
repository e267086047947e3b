import { DestroyRef, ElementRef, inject } from '@angular/core';
import { Platform } from '@ionic/angular/platform';

/** Below the framework's own windows (100), above the page itself. */
const priority = 90;

/**
 * The way back, of the phone or the browser, closes an open panel before it leaves the page. A panel that was left open
 * on a page below would only swallow it. Needs a component.
 */
export function closeOnBackButton(isOpen: () => boolean, close: () => void): void {
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const listening = inject(Platform).backButton.subscribe(event => {
    if (isOpen() && !host.closest('.ion-page-hidden')) event.register(priority, close);
  });
  inject(DestroyRef).onDestroy(() => listening.unsubscribe());
}
