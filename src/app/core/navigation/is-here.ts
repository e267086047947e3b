import { DestroyRef, inject } from '@angular/core';
import { injectWatchPlace } from './watch-place';

/** Whether the page that is being created is in front: late answers open their windows nowhere else. */
export function injectIsHere(): () => boolean {
  const page = inject(DestroyRef);
  const isInPlace = injectWatchPlace()();
  return () => !page.destroyed && isInPlace();
}
