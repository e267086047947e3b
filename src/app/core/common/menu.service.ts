/*
 * Answers two kinds of question from the signed-in user's data. For an address, the route must
 * suit the organisation, and then the rank must permit the product named in the path. For a
 * product, the organisation's own list decides, without the rank. Apart from the free addresses,
 * no answer comes before `user$` emits.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, map, of, switchMap, take } from 'rxjs';
import { ProductPermissionsRankService } from '@app/policy/rank/product-permissions-rank.service';
import { getRoutePrefix } from '../constants';
import { AuthService, IntlHiddenCorpId } from '../session/auth.service';
import type { LoginUser } from '../session/records';

const freeUrls = ['/auth/login', '/auth/welcome', '/tabs', '/tabs/mine'];
const products = ['Flight', 'Train', 'Hotel', 'IntFlight', 'IntHotel', 'Car'];

const pathOf = (url: string): string => url.split(/[?#]/)[0];

/**
 * Compares whole entries of the comma-separated list, so "IntFlight" does not open "Flight".
 * Without `bizTypes`, no product is open.
 */
function isOnMenu(user: LoginUser, product: string): boolean {
  const open = (user.corpConfig?.bizTypes ?? '').split(',');
  const isHidden = product === 'IntFlight' && user.corpId === IntlHiddenCorpId;
  return products.includes(product) && open.includes(product) && !isHidden;
}

/** Decides which routes and products the signed-in user may open. */
@Injectable({ providedIn: 'root' })
export class MenuService {
  private readonly user$ = inject(AuthService).loginUserInfo;
  private readonly rank = inject(ProductPermissionsRankService);

  hasPermission(url: string): Observable<boolean> {
    if (freeUrls.includes(pathOf(url))) return of(true);
    // The rank is asked only after the route has passed; a refused route ends with false at once.
    return this.checkRoute(url).pipe(
      switchMap(isAllowed => (isAllowed ? this.checkProduct(url) : of(false))),
    );
  }

  /**
   * Whether the page is for the user's kind of organisation. URLs of pages for companies contain "tmc", those
   * of pages for government users "gp-sk".
   */
  checkRoute(url: string): Observable<boolean> {
    // `take(1)` makes this a single decision about the current user; later changes of the user do
    // not reopen it.
    return this.user$.pipe(
      take(1),
      map(user => {
        const prefix = getRoutePrefix(user.corpConfig?.corpType);
        return (
          !!prefix &&
          pathOf(url)
            .split('/')
            .some(segment => segment.includes(prefix))
        );
      }),
    );
  }

  checkProduct(url: string): Observable<boolean> {
    // Matches whole lower-case words in the path: "/tabs/tmc/flight-detail" asks the rank for
    // "Flight". A path without such a word passes without the rank.
    const word = /\b(flight|train|hotel)\b/.exec(pathOf(url))?.[0];
    return word ? this.rank.checkProduct(word[0].toUpperCase() + word.slice(1)) : of(true);
  }

  /**
   * Emits again whenever the user changes, unlike the check of a route.
   */
  isProductAvailable(product: string): Observable<boolean> {
    return this.user$.pipe(map(user => isOnMenu(user, product)));
  }

  checkProducts(wanted: readonly string[]): Observable<boolean[]> {
    return this.user$.pipe(
      map(user => {
        const isCorporation = user.corpConfig?.corpType === 'Corporation';
        // Keeps the order of `wanted`, so callers can match the answers by position.
        return wanted.map(product => isOnMenu(user, product) && (product !== 'IntFlight' || isCorporation));
      }),
    );
  }
}
