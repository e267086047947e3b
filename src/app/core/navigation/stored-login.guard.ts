import { inject } from '@angular/core';
import { CanActivateFn, Router } from '@angular/router';
import { AuthService } from '../session/auth.service';
import { StorageService } from '../session/storage.service';
import { withoutQuery } from './paths';

/**
 * Opens the tabs only if a login is stored. Also loads the employee: the guards of the pages inside would
 * otherwise wait forever.
 */
export const storedLoginGuard: CanActivateFn = async (_route, { url }) => {
  const router = inject(Router);
  const auth = inject(AuthService);
  if (!(await inject(StorageService).hasLogin())) return router.parseUrl('/auth/login');
  const shell = '/tabs';
  return withoutQuery(url) === shell || (await auth.findLoginUser()) || router.parseUrl(shell);
};
