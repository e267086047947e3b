/*
 * Runs the sign-in and permission guards in a real router, with fakes for the services behind
 * them. Each test first calls a helper that configures the TestBed. `openTab` returns its
 * navigation without awaiting it, so a test can look at the router while the guard is still
 * waiting. `productPages` sets up two products and returns the permission mock, a function that
 * opens a URL, and the messages created so far.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Route, Router, provideRouter } from '@angular/router';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import { ReplaySubject, of } from 'rxjs';
import { MenuService } from '../common/menu.service';
import { AuthService } from '../session/auth.service';
import { StorageService } from '../session/storage.service';
import { LoginGuard, PermissionGuard } from './guards';

@Component({ template: '' })
class TestPage {}

function openTab(employeeToken: string) {
  // Has no value until a test calls `next`, which keeps the guard waiting. Because the last value
  // is replayed, it doesn't matter whether the guard subscribes before or after that call.
  const loginUserInfo = new ReplaySubject<object>(1);
  TestBed.configureTestingModule({
    providers: [
      provideRouter([
        { path: 'tabs/mine', canActivate: [LoginGuard], component: TestPage },
        { path: 'auth/login', component: TestPage },
      ]),
      { provide: AuthService, useValue: { loginUserInfo } },
      { provide: StorageService, useValue: { getAccountLoginCache: async () => ({ employeeToken }) } },
    ],
  });
  const router = TestBed.inject(Router);
  return { router, loginUserInfo, opened: router.navigateByUrl('/tabs/mine') };
}

it('a tab opens only after the employee has loaded', async () => {
  const { router, loginUserInfo, opened } = openTab('token');
  // Lets the pending promises finish. The URL is still `/` afterwards because the guard waits for
  // the user, not because the navigation had no time to proceed.
  await new Promise(done => setTimeout(done));
  expect(router.url).toBe('/');
  loginUserInfo.next({ id: '1' });
  expect(await opened).toBe(true);
  expect(router.url).toBe('/tabs/mine');
});

it('a tab redirects to the sign-in page if the user is not signed in', async () => {
  const { router, opened } = openTab('');
  await opened;
  expect(router.url).toBe('/auth/login');
});

function productPages() {
  const hasPermission = vi.fn((_url: string) => of(false));
  const overlays = new FakeOverlays();
  // `canActivate` guards the way into the product, `canActivateChild` its pages. Opening
  // `train/list` from outside involves both, yet the user must see a single message.
  const product = (path: string): Route => ({
    path,
    canActivate: [PermissionGuard],
    canActivateChild: [PermissionGuard],
    children: [
      { path: '', component: TestPage },
      { path: 'list', component: TestPage },
    ],
  });
  TestBed.configureTestingModule({
    providers: [
      provideRouter([{ path: 'tabs/tmc', children: [product('flight'), product('train')] }]),
      provideOverlays(overlays),
      { provide: MenuService, useValue: { hasPermission } },
    ],
  });
  const open = (url: string) => TestBed.inject(Router).navigateByUrl(url);
  const messages = () => overlays.created.map(({ options }) => options['message']);
  return { hasPermission, open, messages };
}

it('a forbidden product does not open, and shows one message', async () => {
  const { hasPermission, open, messages } = productPages();
  expect(await open('/tabs/tmc/train/list')).toBe(false);
  expect(hasPermission).toHaveBeenCalledWith('/tabs/tmc/train/list');
  // The guard doesn't await the message, so it may appear after the navigation has ended.
  await new Promise(done => setTimeout(done));
  expect(messages()).toEqual(['您无权访问该页面!']);
});

it('the next page of the same product opens without another permission check', async () => {
  const { hasPermission, open, messages } = productPages();
  hasPermission.mockReturnValue(of(true));
  expect(await open('/tabs/tmc/flight?from=1')).toBe(true);
  // From here on the mock refuses everything. `flight/list` still opens because it shares the root
  // `/tabs/tmc/flight` with the current page, whose query is ignored. `train/list` has another
  // root, so the mock is asked and refuses.
  hasPermission.mockReturnValue(of(false));
  expect(await open('/tabs/tmc/flight/list')).toBe(true);
  expect(messages()).toEqual([]);
  expect(await open('/tabs/tmc/train/list')).toBe(false);
});
