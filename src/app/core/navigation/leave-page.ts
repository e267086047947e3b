import { DestroyRef, inject } from '@angular/core';
import { RouterService } from './router.service';

/**
 * Goes back from the calling page once it has done its work. Who went back while it was still saving has left it
 * already, and must not lose the page below as well.
 */
export function injectLeavePage(): () => Promise<void> {
  const page = inject(DestroyRef);
  const router = inject(RouterService);
  return async () => {
    if (!page.destroyed) await router.back();
  };
}
