import { inject } from '@angular/core';
import { CanActivateFn, CanDeactivateFn, GuardResult, MaybeAsync, Router } from '@angular/router';
import { defer, map, of, switchMap, take, tap } from 'rxjs';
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
export const LoginGuard: CanActivateFn = route => {
  const auth = inject(AuthService);
  const storage = inject(StorageService);
  const router = inject(Router);
  getLogger('LoginGuard').info(JSON.stringify(route.url));
  return defer(() => storage.getAccountLoginCache()).pipe(
    switchMap(login =>
      login?.employeeToken ? auth.loginUserInfo.pipe(map(() => true)) : of(router.parseUrl('/auth/login')),
    ),
    take(1),
  );
};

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

/**
 * Opens the pages of a product only if the user may use it. The app checks this when the user comes to a
 * product, such as trains, from elsewhere. While the user stays in the product, its other pages open without a
 * check.
 */
export const PermissionGuard: CanActivateFn = (_route, { url }) => {
  const toast = inject(ToastService);
  if (productRootOf(url) === productRootOf(inject(Router).url)) return true;
  return inject(MenuService)
    .hasPermission(url)
    .pipe(
      take(1),
      tap(allowed => {
        if (!allowed) void toast.show({ message: '您无权访问该页面!' });
      }),
    );
};

export interface LeaveConfirming {
  leaveConfirm(): MaybeAsync<GuardResult>;
}

/** Calls `leaveConfirm` of the page that the user is about to leave. */
export const LeaveConfirmGuard: CanDeactivateFn<LeaveConfirming> = page => page.leaveConfirm();
