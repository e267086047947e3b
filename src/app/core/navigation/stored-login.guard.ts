import { inject } from '@angular/core';
import { CanActivateFn, Router } from '@angular/router';
import { AuthService } from '../session/auth.service';
import { StorageService } from '../session/storage.service';
import { withoutQuery } from './paths';

/**
 * Lets nobody into the tabs without a stored login. Their shell finds out who the employee is; an address below it is
 * checked before the shell exists, and the pages' own guards would wait for the employee without end.
 */
export const storedLoginGuard: CanActivateFn = async (_route, { url }) => {
  const router = inject(Router);
  const auth = inject(AuthService);
  if (!(await inject(StorageService).hasLogin())) return router.parseUrl('/auth/login');
  const shell = '/tabs';
  return withoutQuery(url) === shell || (await auth.findLoginUser()) || router.parseUrl(shell);
};
