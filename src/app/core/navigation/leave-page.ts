import { inject } from '@angular/core';
import { RouterService } from './router.service';
import { injectIsPageActive } from './page-watch';

/**
 * Returns a function that closes the calling page after it has saved. If the user went back while the page
 * was saving, the function does nothing: another step back would close the page below, too.
 */
export function injectLeavePage(): () => Promise<void> {
  const router = inject(RouterService);
  const isPageActive = injectIsPageActive();
  return async () => {
    if (isPageActive()) await router.back();
  };
}
