import { DestroyRef, inject } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { type Observable, filter } from 'rxjs';
import { withoutQuery } from './paths';
import { RouterService } from './router.service';

/**
 * Remembers where the user is at each call, and yields whether they still are there. Who has set off for another page
 * has left, though the address stays until that page has loaded.
 */
export function injectPageWatch(): () => () => boolean {
  const [places, router, caller] = [inject(RouterService), inject(Router), inject(DestroyRef)];
  const isBoundFor = (address: string) => {
    const navigation = router.currentNavigation();
    return !navigation || withoutQuery(`${navigation.finalUrl ?? navigation.extractedUrl}`) === address;
  };
  return () => {
    const address = places.getCurrentUrl();
    // The navigation is a signal, and comes first: templates and effects look again after each.
    return () => isBoundFor(address) && places.getCurrentUrl() === address && !caller.destroyed;
  };
}

/** Whether the page that is being created is in front: late answers open their windows nowhere else. */
export const injectIsPageActive = (): (() => boolean) => injectPageWatch()();

/** Emits when the user goes elsewhere, for wishes that end there and then. */
export const injectDepartures = (): Observable<unknown> =>
  inject(Router).events.pipe(filter(event => event instanceof NavigationStart));
