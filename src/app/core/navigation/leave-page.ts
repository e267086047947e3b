import { inject } from '@angular/core';
import { RouterService } from './router.service';
import { injectIsHere } from './watch-place';

/**
 * Goes back from the calling page once it has done its work. Who went back while it was still saving has left it
 * already, and must not lose the page below as well.
 */
export function injectLeavePage(): () => Promise<void> {
  const router = inject(RouterService);
  const isHere = injectIsHere();
  return async () => {
    if (isHere()) await router.back();
  };
}
