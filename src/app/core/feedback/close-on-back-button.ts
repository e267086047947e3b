import { DestroyRef, ElementRef, inject } from '@angular/core';
import { onBackButton } from './top-window';

/**
 * While a panel is open, "back" on the phone or in the browser closes the panel and keeps the page. Panels on
 * hidden pages are skipped. Needs `inject`, in a component.
 */
export function closeOnBackButton(isOpen: () => boolean, goBack: () => void): void {
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  inject(DestroyRef).onDestroy(onBackButton({ host, isOpen, goBack }));
}
