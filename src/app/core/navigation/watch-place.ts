import { inject } from '@angular/core';
import { Router } from '@angular/router';
import { withoutQuery } from './paths';
import { RouterService } from './router.service';

/**
 * Remembers where the user is at each call, and yields whether they still are there. Who has set off for another page
 * has left, though the address stays until that page has loaded.
 */
export function injectWatchPlace(): () => () => boolean {
  const [places, router] = [inject(RouterService), inject(Router)];
  const isBoundFor = (address: string) => {
    const navigation = router.currentNavigation();
    return !navigation || withoutQuery(`${navigation.finalUrl ?? navigation.extractedUrl}`) === address;
  };
  return () => {
    const address = places.getCurrentUrl();
    return () => places.getCurrentUrl() === address && isBoundFor(address);
  };
}
