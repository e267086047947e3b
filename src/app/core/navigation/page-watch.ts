import { DestroyRef, inject } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { type Observable, defer, filter, startWith } from 'rxjs';
import { withoutQuery } from './paths';
import { RouterService } from './router.service';

/**
 * Returns a function to call before a request: it remembers the current page and returns a check. Call the
 * check after the request. It returns whether the user is still on that page, and is false as soon as a
 * navigation to another page starts.
 */
export function injectPageWatch(): () => () => boolean {
  const [routerService, router, destroyRef] = [inject(RouterService), inject(Router), inject(DestroyRef)];
  const isBoundFor = (url: string) => {
    const navigation = router.currentNavigation();
    return !navigation || withoutQuery(`${navigation.finalUrl ?? navigation.extractedUrl}`) === url;
  };
  return () => {
    const url = routerService.getCurrentUrl();
    // `isBoundFor` reads a signal. It comes first, so that templates and effects run this check again after
    // each navigation.
    return () => isBoundFor(url) && routerService.getCurrentUrl() === url && !destroyRef.destroyed;
  };
}

/** Returns a function that checks whether the user is still on the calling page. */
export const injectIsPageActive = (): (() => boolean) => injectPageWatch()();

/**
 * Emits when the app starts to open another page. Use it to cancel requests that only the current page needs.
 */
export const injectNavigationStarts = (): Observable<unknown> =>
  inject(Router).events.pipe(filter(event => event instanceof NavigationStart));

/**
 * Returns an observable that remembers the current page when it is subscribed to. It emits when the app starts to
 * open another page, or at once if that has already started.
 */
export function injectPageLeft(): Observable<unknown> {
  const [watchPage, navigationStarts$] = [injectPageWatch(), injectNavigationStarts()];
  return defer(() => {
    const isPageActive = watchPage();
    return navigationStarts$.pipe(
      startWith(undefined),
      filter(() => !isPageActive()),
    );
  });
}
