import { DestroyRef, inject } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { type Observable, filter } from 'rxjs';
import { withoutQuery } from './paths';
import { RouterService } from './router.service';

/**
 * Each call remembers the current page, and returns a function: is the user still on that page? No, as soon
 * as a navigation to another page starts, although the URL changes only when that page has loaded.
 */
export function injectPageWatch(): () => () => boolean {
  const [places, router, caller] = [inject(RouterService), inject(Router), inject(DestroyRef)];
  const isBoundFor = (address: string) => {
    const navigation = router.currentNavigation();
    return !navigation || withoutQuery(`${navigation.finalUrl ?? navigation.extractedUrl}`) === address;
  };
  return () => {
    const address = places.getCurrentUrl();
    // Read this signal first, so that templates and effects check again after each navigation.
    return () => isBoundFor(address) && places.getCurrentUrl() === address && !caller.destroyed;
  };
}

/** Whether the page that is being created is in front: late responses must open no window elsewhere. */
export const injectIsPageActive = (): (() => boolean) => injectPageWatch()();

/** Emits when the user leaves the page, to cancel requests that only matter there. */
export const injectDepartures = (): Observable<unknown> =>
  inject(Router).events.pipe(filter(event => event instanceof NavigationStart));
