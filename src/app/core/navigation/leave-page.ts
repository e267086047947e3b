import { inject } from '@angular/core';
import { RouterService } from './router.service';
import { injectIsPageActive } from './page-watch';

/**
 * Goes back from the calling page after it has saved. If the user went back while it was saving, this does
 * nothing: another step would close the page below, too.
 */
export function injectLeavePage(): () => Promise<void> {
  const router = inject(RouterService);
  const isPageActive = injectIsPageActive();
  return async () => {
    if (isPageActive()) await router.back();
  };
}
