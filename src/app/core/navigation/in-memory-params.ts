import { Location } from '@angular/common';
import {
  EnvironmentProviders,
  inject,
  makeEnvironmentProviders,
  provideEnvironmentInitializer,
} from '@angular/core';
import {
  DefaultUrlSerializer,
  NavigationEnd,
  NavigationStart,
  Params,
  Router,
  UrlSerializer,
  UrlTree,
} from '@angular/router';
import { StorageService } from '../session/storage.service';
import { currentPlace, restoredPlace } from './history-place';
import { isTab, tabAbove, trimLastSegment } from './paths';

const isKeptOutOfUrl = (value: unknown) => value === null || value === undefined || typeof value === 'object';

/**
 * Leaves records out of the URL when a page passes them to the next one as query parameters. `restoreRecords`
 * keeps them in memory.
 */
class AddressSerializer extends DefaultUrlSerializer {
  override serialize(tree: UrlTree): string {
    const shown = Object.entries(tree.queryParams).filter(([, value]) => !isKeptOutOfUrl(value));
    return super.serialize(new UrlTree(tree.root, Object.fromEntries(shown), tree.fragment));
  }
}

/**
 * Sign-in time of the user who opened a page. The browser's history stores it with the page. If it differs
 * from the time of the current sign-in, the page belongs to an earlier user.
 */
const signInTimeOf = (state: unknown) => (state as { session?: number } | null)?.session ?? 0;

/**
 * Pages can receive records as query parameters, but the URL doesn't contain the records. When the user goes
 * back or forward to a page, this function restores them from memory. After a reload they are lost, and the
 * parent page opens instead. If an earlier user had opened the page, the main page of its tab opens instead,
 * such as "/tabs/mine". What else happens when the user goes back: see "Going back" in docs/screens.md.
 */
function restoreRecords(router: Router, location: Location, storage: StorageService): void {
  const visits = new Map<number | undefined, Params>();
  let signInTime = signInTimeOf(location.getState());
  storage.sessionChange$.subscribe(change => {
    visits.clear();
    if (change === 'account') signInTime = Date.now();
  });
  router.events.subscribe(event => {
    const navigation = router.currentNavigation();
    if (event instanceof NavigationStart && event.restoredState && navigation) {
      const { restoredState, url } = event;
      const params = visits.get(restoredPlace(event));
      const lead = (target: string) => void router.navigateByUrl(target, { replaceUrl: true });
      const tab = tabAbove(url);
      if (tab && !isTab(url) && signInTimeOf(restoredState) !== signInTime) lead(tab);
      else if (params) navigation.extractedUrl.queryParams = params;
      else if (restoredState['hasRecords']) lead(trimLastSegment(url));
    }
    if (event instanceof NavigationEnd) {
      const params = navigation?.finalUrl?.queryParams ?? {};
      const place = currentPlace(location);
      visits.delete(place);
      if (Object.values(params).some(isKeptOutOfUrl)) visits.set(place, params);
      const hasRecords = Object.values(params).some(value => value && typeof value === 'object');
      if (!signInTime && !hasRecords) return;
      const state = { ...(location.getState() as object), session: signInTime, hasRecords };
      location.replaceState(location.path(true), '', state);
    }
  });
}

export function provideInMemoryParams(): EnvironmentProviders {
  return makeEnvironmentProviders([
    { provide: UrlSerializer, useClass: AddressSerializer },
    provideEnvironmentInitializer(() =>
      restoreRecords(inject(Router), inject(Location), inject(StorageService)),
    ),
  ]);
}
