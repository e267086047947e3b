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

const isRecord = (value: unknown) => value === null || value === undefined || typeof value === 'object';

/** Pages hand each other whole records as query parameters; only plain values may show in the address. */
class AddressSerializer extends DefaultUrlSerializer {
  override serialize(tree: UrlTree): string {
    const shown = Object.entries(tree.queryParams).filter(([, value]) => !isRecord(value));
    return super.serialize(new UrlTree(tree.root, Object.fromEntries(shown), tree.fragment));
  }
}

/** The browser's own back and forward bring just an address, so the records of that visit are added again. */
function restoreRecords(router: Router): void {
  const visits = new Map<number, Params>();
  router.events.subscribe(event => {
    const navigation = router.getCurrentNavigation();
    if (event instanceof NavigationStart && event.restoredState && navigation) {
      const params = visits.get(event.restoredState.navigationId);
      if (params) navigation.extractedUrl.queryParams = params;
    }
    if (event instanceof NavigationEnd) {
      const params = navigation?.finalUrl?.queryParams;
      if (params && Object.values(params).some(isRecord)) visits.set(event.id, params);
    }
  });
}

export function provideInMemoryParams(): EnvironmentProviders {
  return makeEnvironmentProviders([
    { provide: UrlSerializer, useClass: AddressSerializer },
    provideEnvironmentInitializer(() => restoreRecords(inject(Router))),
  ]);
}
