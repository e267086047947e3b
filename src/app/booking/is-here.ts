import { DestroyRef, inject } from '@angular/core';
import { RouterService } from '@app/core/navigation/router.service';

/** Whether the page that is being created is in front: late answers open their windows nowhere else. */
export function injectIsHere(): () => boolean {
  const [router, page] = [inject(RouterService), inject(DestroyRef)];
  const address = router.getCurrentUrl();
  return () => !page.destroyed && router.getCurrentUrl() === address;
}
