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
import { currentPlace, restoredPlace } from './history-place';
import { trimLastSegment } from './paths';

const isRecord = (value: unknown) => value === null || value === undefined || typeof value === 'object';

/** Pages hand each other whole records as query parameters; only plain values may show in the address. */
class AddressSerializer extends DefaultUrlSerializer {
  override serialize(tree: UrlTree): string {
    const shown = Object.entries(tree.queryParams).filter(([, value]) => !isRecord(value));
    return super.serialize(new UrlTree(tree.root, Object.fromEntries(shown), tree.fragment));
  }
}

/**
 * The browser's own back and forward bring just an address, so the records of that visit are added again. A reload
 * has lost them: then the page above opens instead of one without its records.
 */
function restoreRecords(router: Router, location: Location): void {
  const visits = new Map<number | undefined, Params>();
  router.events.subscribe(event => {
    const navigation = router.getCurrentNavigation();
    if (event instanceof NavigationStart && event.restoredState && navigation) {
      const params = visits.get(restoredPlace(event));
      if (params) navigation.extractedUrl.queryParams = params;
      else if (event.restoredState['hasRecords']) {
        void router.navigateByUrl(trimLastSegment(event.url), { replaceUrl: true });
      }
    }
    if (event instanceof NavigationEnd) {
      const params = navigation?.finalUrl?.queryParams;
      const place = currentPlace(location);
      visits.delete(place);
      if (!params || !Object.values(params).some(isRecord)) return;
      visits.set(place, params);
      if (!Object.values(params).some(value => value && typeof value === 'object')) return;
      const state = { ...(location.getState() as object), hasRecords: true };
      location.replaceState(location.path(true), '', state);
    }
  });
}

export function provideInMemoryParams(): EnvironmentProviders {
  return makeEnvironmentProviders([
    { provide: UrlSerializer, useClass: AddressSerializer },
    provideEnvironmentInitializer(() => restoreRecords(inject(Router), inject(Location))),
  ]);
}
