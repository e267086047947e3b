import { inject } from '@angular/core';
import { CanActivateFn, Router } from '@angular/router';
import { StorageService } from '../session/storage.service';

/**
 * For the home shell, which itself finds out who the employee is: waiting for that here, as the tabs do, would never
 * end.
 */
export const storedLoginGuard: CanActivateFn = async () => {
  const router = inject(Router);
  return (await inject(StorageService).hasLogin()) || router.parseUrl('/auth/login');
};
