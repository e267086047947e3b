/*
 * Checks which addresses and products a user may open, depending on the organisation's type, its
 * list of open products and the rank's answer. The user and the rank are stubs, so the expected
 * values follow from `MenuService` and the route prefixes alone.
 */
import { TestBed } from '@angular/core/testing';
import { NEVER, Observable, firstValueFrom, of } from 'rxjs';
import { ProductPermissionsRankService } from '@app/policy/rank/product-permissions-rank.service';
import { AuthService, IntlHiddenCorpId } from '../session/auth.service';
import { MenuService } from './menu.service';

const checkProduct = vi.fn((product: string) => of(product !== 'Train'));

/**
 * Without a `corpType`, the user never arrives. The free addresses must therefore be answered
 * without waiting for one.
 */
function menuOf(corpType?: string, bizTypes = 'Flight,Hotel,IntFlight', corpId = 'c'): MenuService {
  const user$: Observable<unknown> = corpType ? of({ corpId, corpConfig: { corpType, bizTypes } }) : NEVER;
  TestBed.configureTestingModule({
    providers: [
      { provide: AuthService, useValue: { loginUserInfo: user$ } },
      { provide: ProductPermissionsRankService, useValue: { checkProduct } },
    ],
  });
  return TestBed.inject(MenuService);
}

it.each(['/auth/login', '/auth/welcome?x=1', '/tabs', '/tabs/mine'])('every user may open %s', async url =>
  expect(await firstValueFrom(menuOf().hasPermission(url))).toBe(true),
);

// The prefix may be part of a path segment, as in "gp-sk-route", but does not count in the query,
// as in "?back=/tmc/". An unknown type has no prefix and is refused.
it.each([
  ['Corporation', '/tabs/tmc/flight/list', true],
  ['Corporation', '/tabs/tmc/train', false], // the rank refuses trains
  ['Corporation', '/tabs/gp-sk/flight', false],
  ['Corporation', '/tabs/mine/setting?back=/tmc/', false],
  ['GovernmentSK', '/tabs/gp-sk-route', true],
  ['Unheard', '/tabs/tmc/orders', false],
])('a user of type %s opens %s: %s', async (corpType, url, allowed) =>
  expect(await firstValueFrom(menuOf(corpType).hasPermission(url))).toBe(allowed),
);

it('the permission check uses the first product name in an address only', async () => {
  checkProduct.mockClear();
  const menu = menuOf('Corporation');
  // Only the last address asks the rank: "orders" names no product, and in "intflight-detail" the
  // word "flight" does not start at a word boundary.
  for (const url of ['/tabs/tmc/orders', '/tabs/tmc/intflight-detail', '/tabs/tmc/orders/flight-detail/1']) {
    await firstValueFrom(menu.hasPermission(url));
  }
  expect(checkProduct.mock.calls).toEqual([['Flight']]);
});

it('international flights show for corporations only, except for one', async () => {
  const wanted = ['Flight', 'IntFlight', 'IntHotel', 'Insurance'];
  const answer = (menu: MenuService) => firstValueFrom(menu.checkProducts(wanted));
  expect(await answer(menuOf('Corporation'))).toEqual([true, true, false, false]);
  // `TestBed` cannot be configured again once a service was injected, so each further user needs a
  // reset.
  TestBed.resetTestingModule();
  expect(await answer(menuOf('SK'))).toEqual([true, false, false, false]);
  TestBed.resetTestingModule();
  // `undefined` selects the default `bizTypes`, which include "IntFlight"; only the corporation's
  // id makes the difference.
  const hidden = menuOf('Corporation', undefined, IntlHiddenCorpId);
  expect(await answer(hidden)).toEqual([true, false, false, false]);
  expect(await firstValueFrom(hidden.isProductAvailable('IntFlight'))).toBe(false);
});
