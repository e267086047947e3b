import { inject } from '@angular/core';
import { RouterService } from './router.service';
import { injectIsPageActive } from './page-watch';

/**
 * Goes back from the calling page once it has done its work. Who went back while it was still saving has left it
 * already, and must not lose the page below as well.
 */
export function injectLeavePage(): () => Promise<void> {
  const router = inject(RouterService);
  const isPageActive = injectIsPageActive();
  return async () => {
    if (isPageActive()) await router.back();
  };
}
