import { Injectable, inject } from '@angular/core';
import {
  ActivatedRouteSnapshot,
  CanActivateFn,
  GuardResult,
  MaybeAsync,
  Router,
  RouterStateSnapshot,
  UrlTree,
} from '@angular/router';
import { Observable, defer, map, of, switchMap, take, tap } from 'rxjs';
import { MenuService } from '../common/menu.service';
import { getRoutePrefix } from '../constants';
import { ToastService } from '../feedback/toast.service';
import { getLogger } from '../logging/logger';
import { AuthService } from '../session/auth.service';
import { StorageService } from '../session/storage.service';
import { withoutQuery } from './paths';

/**
 * Opens a tab only after the data of the signed-in user has loaded. If no user is signed in, opens the
 * sign-in page instead.
 */
@Injectable({ providedIn: 'root' })
export class LoginGuard {
  private readonly logger = getLogger('LoginGuard');
  private readonly auth = inject(AuthService);
  private readonly storage = inject(StorageService);
  private readonly router = inject(Router);

  canActivate(route: ActivatedRouteSnapshot): Observable<boolean | UrlTree> {
    this.logger.info(JSON.stringify(route.url));
    return defer(() => this.storage.getAccountLoginCache()).pipe(
      switchMap(login =>
        login?.employeeToken
          ? this.auth.loginUserInfo.pipe(map(() => true))
          : of(this.router.parseUrl('/auth/login')),
      ),
      take(1),
    );
  }
}

/**
 * Redirects from the order and itinerary pages for companies to those for government users, or the other way
 * round, if the user belongs to the other kind.
 */
export const userKindGuard: CanActivateFn = (_route, { url }) => {
  const router = inject(Router);
  return inject(AuthService).corpType$.pipe(
    take(1),
    map(corpType => {
      const own = url.replace(/\/(tmc|gp-sk)-/, `/${getRoutePrefix(corpType) || '$1'}-`);
      return own === url || router.parseUrl(own);
    }),
  );
};

/** URL of a product's first page, such as "/tabs/tmc/flight". */
const productRootOf = (url: string): string => withoutQuery(url).split('/').slice(0, 4).join('/');

/** Opens the pages of a product only if the user may use it. */
@Injectable({ providedIn: 'root' })
export class PermissionGuard {
  private readonly menu = inject(MenuService);
  private readonly toast = inject(ToastService);
  private readonly router = inject(Router);

  canActivate(_route: ActivatedRouteSnapshot, state: RouterStateSnapshot): Observable<boolean> {
    return this.check(state).pipe(
      tap(allowed => {
        if (!allowed) void this.toast.show({ message: '您无权访问该页面!' });
      }),
    );
  }

  canActivateChild(_route: ActivatedRouteSnapshot, state: RouterStateSnapshot): Observable<boolean> {
    return this.check(state);
  }

  /**
   * Returns whether the user may open the page. The app checks this when the user comes to a product, such as
   * trains, from elsewhere. While the user stays in the product, its other pages open without a check.
   */
  private check(state: RouterStateSnapshot): Observable<boolean> {
    if (productRootOf(state.url) === productRootOf(this.router.url)) return of(true);
    return this.menu.hasPermission(state.url).pipe(take(1));
  }
}

export interface LeaveConfirming {
  leaveConfirm(): MaybeAsync<GuardResult>;
}

/** Calls `leaveConfirm` of the page that the user is about to leave. */
@Injectable({ providedIn: 'root' })
export class LeaveConfirmGuard {
  canDeactivate(page: LeaveConfirming): MaybeAsync<GuardResult> {
    return page.leaveConfirm();
  }
}
