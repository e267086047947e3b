import { inject } from '@angular/core';
import { CanActivateFn, Router } from '@angular/router';
import { AuthService } from '../session/auth.service';
import { StorageService } from '../session/storage.service';
import { withoutQuery } from './paths';

/**
 * Opens the tabs only if a login is stored. The pages inside have guards that wait for the data of the
 * signed-in user. The page with the tab bar loads this data, but opens only after those guards. So this
 * guard loads it first, unless the URL is just "/tabs", without a page inside.
 */
export const storedLoginGuard: CanActivateFn = async (_route, { url }) => {
  const router = inject(Router);
  const auth = inject(AuthService);
  if (!(await inject(StorageService).hasLogin())) return router.parseUrl('/auth/login');
  const shell = '/tabs';
  return withoutQuery(url) === shell || (await auth.findLoginUser()) || router.parseUrl(shell);
};
