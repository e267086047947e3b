import { DestroyRef, ElementRef, inject } from '@angular/core';
import { onBackButton } from './top-window';

/**
 * Makes "back", on the phone or in the browser, close an open panel instead of leaving the page. Panels on
 * hidden pages are ignored. Must be called in the injection context of a component.
 */
export function closeOnBackButton(isOpen: () => boolean, goBack: () => void): void {
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  inject(DestroyRef).onDestroy(onBackButton({ host, isOpen, goBack }));
}
