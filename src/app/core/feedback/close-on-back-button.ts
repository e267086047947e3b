import { DestroyRef, ElementRef, inject } from '@angular/core';
import { onBackButton } from './top-window';

/**
 * The way back, of the phone or the browser, closes an open panel before it leaves the page. A panel that was left open
 * on a page below would only swallow it. Needs `inject`, in a component.
 */
export function closeOnBackButton(isOpen: () => boolean, goBack: () => void): void {
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  inject(DestroyRef).onDestroy(onBackButton({ host, isOpen, goBack }));
}
