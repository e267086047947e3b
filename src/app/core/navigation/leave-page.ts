import { DestroyRef, inject } from '@angular/core';
import { RouterService } from './router.service';

/**
 * Goes back from the calling page once it has done its work. Who went back while it was still saving has left it
 * already, and must not lose the page below as well.
 */
export function injectLeavePage(): () => Promise<void> {
  const page = inject(DestroyRef);
  const router = inject(RouterService);
  const address = router.getCurrentUrl();
  return async () => {
    // A page that slides out of view is destroyed only when it is gone.
    if (!page.destroyed && router.getCurrentUrl() === address) await router.back();
  };
}
