import { TestBed } from '@angular/core/testing';
import { ActivatedRouteSnapshot, Router, RouterStateSnapshot, UrlTree, provideRouter } from '@angular/router';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import { ReplaySubject, firstValueFrom, of } from 'rxjs';
import { MenuService } from '../common/menu.service';
import { AuthService } from '../session/auth.service';
import { StorageService } from '../session/storage.service';
import { LoginGuard, PermissionGuard } from './guards';

const route = { url: [] } as unknown as ActivatedRouteSnapshot;

function loginGuard(employeeToken: string) {
  const loginUserInfo = new ReplaySubject<object>(1);
  TestBed.configureTestingModule({
    providers: [
      provideRouter([]),
      { provide: AuthService, useValue: { loginUserInfo } },
      { provide: StorageService, useValue: { getAccountLoginCache: async () => ({ employeeToken }) } },
    ],
  });
  return { answer: TestBed.inject(LoginGuard).canActivate(route), loginUserInfo };
}

it('a tab opens only after the employee has loaded', async () => {
  const { answer, loginUserInfo } = loginGuard('token');
  const opened = vi.fn();
  answer.subscribe(opened);
  await new Promise(done => setTimeout(done));
  expect(opened).not.toHaveBeenCalled();
  loginUserInfo.next({ id: '1' });
  expect(opened).toHaveBeenCalledExactlyOnceWith(true);
});

it('a tab redirects to the sign-in page if the user is not signed in', async () => {
  const answer = await firstValueFrom(loginGuard('').answer);
  expect((answer as UrlTree).toString()).toBe('/auth/login');
});

it('a forbidden product shows one message, for the route and not for its child routes', async () => {
  const overlays = new FakeOverlays();
  const hasPermission = vi.fn(() => of(false));
  TestBed.configureTestingModule({
    providers: [provideOverlays(overlays), { provide: MenuService, useValue: { hasPermission } }],
  });
  const guard = TestBed.inject(PermissionGuard);
  const state = { url: '/tabs/tmc/train' } as RouterStateSnapshot;
  expect(await firstValueFrom(guard.canActivateChild(route, state))).toBe(false);
  expect(await firstValueFrom(guard.canActivate(route, state))).toBe(false);
  expect(hasPermission).toHaveBeenCalledWith('/tabs/tmc/train');
  await vi.waitFor(() => expect(overlays.top('toast')).toBeDefined());
  expect(overlays.created.map(({ options }) => options['message'])).toEqual(['您无权访问该页面!']);
});

it('the next page of the same product opens without another permission check', async () => {
  const hasPermission = vi.fn(() => of(false));
  const url = '/tabs/tmc/flight/inner-flight/fill-order?from=1';
  TestBed.configureTestingModule({
    providers: [
      { provide: MenuService, useValue: { hasPermission } },
      { provide: Router, useValue: { url } },
    ],
  });
  const guard = TestBed.inject(PermissionGuard);
  const enter = (next: string) =>
    firstValueFrom(guard.canActivateChild(route, { url: next } as RouterStateSnapshot));
  expect(await enter('/tabs/tmc/flight/inner-flight')).toBe(true);
  expect(await enter('/tabs/tmc/train/list')).toBe(false);
  expect(hasPermission).toHaveBeenCalledOnce();
});
