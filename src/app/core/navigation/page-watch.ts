import { DestroyRef, inject } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { type Observable, filter } from 'rxjs';
import { withoutQuery } from './paths';
import { RouterService } from './router.service';

/**
 * Returns a function to call before a request: it remembers the current page and returns a check. Call the
 * check after the request. It returns whether the user is still on that page, and is false as soon as a
 * navigation to another page starts.
 */
export function injectPageWatch(): () => () => boolean {
  const [places, router, caller] = [inject(RouterService), inject(Router), inject(DestroyRef)];
  const isBoundFor = (address: string) => {
    const navigation = router.currentNavigation();
    return !navigation || withoutQuery(`${navigation.finalUrl ?? navigation.extractedUrl}`) === address;
  };
  return () => {
    const address = places.getCurrentUrl();
    // `isBoundFor` reads a signal. It comes first, so that templates and effects run this check again after
    // each navigation.
    return () => isBoundFor(address) && places.getCurrentUrl() === address && !caller.destroyed;
  };
}

/** Returns a function that checks whether the user is still on the calling page. */
export const injectIsPageActive = (): (() => boolean) => injectPageWatch()();

/**
 * Emits when the app starts to open another page. Use it to cancel requests that only the current page needs.
 */
export const injectDepartures = (): Observable<unknown> =>
  inject(Router).events.pipe(filter(event => event instanceof NavigationStart));
