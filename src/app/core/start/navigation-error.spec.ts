/*
 * Runs Angular's router with `handleNavigationError` and a fake alert service. The route `product`
 * has a guard that calls `letIn`, which each test replaces to make the navigation fail or wait.
 * The tests then check what the user sees, which page stays open, and when `whenPageOpen`
 * resolves.
 */
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter, withNavigationErrorHandler, withRouterConfig } from '@angular/router';
import { AlertService } from '../feedback/alert.service';
import { AppError, ErrorType } from '../http/app-error';
import { RouterService } from '../navigation/router.service';
import { handleNavigationError } from './navigation-error';

const showMessageAlert = vi.fn();
/**
 * The guard reads this variable at each navigation, so a test can still change it after `TestBed`
 * is configured.
 */
let letIn: () => unknown = () => true;

beforeEach(() => {
  showMessageAlert.mockClear();
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  TestBed.configureTestingModule({
    providers: [
      provideRouter(
        [
          { path: 'product', canActivate: [() => letIn() as boolean], children: [] },
          { path: '**', children: [] },
        ],
        withNavigationErrorHandler(handleNavigationError),
        withRouterConfig({ resolveNavigationPromiseOnError: true }),
      ),
      { provide: AlertService, useValue: { showMessageAlert } },
    ],
  });
});

it.each([
  ["a business error shows the gateway's message", ErrorType.business, [['未开通机票']]],
  ['any other error shows no second message', ErrorType.http, []],
])("a guard's request fails before a product opens: %s", async (_name, type, expectedAlerts) => {
  letIn = () => {
    throw new AppError(type, 500, '未开通机票');
  };
  const router = TestBed.inject(Router);
  // A first page must be open: `router.navigated` is then true, and the handler doesn't go to the
  // main tab.
  await router.navigateByUrl('/home');
  // Resolves although the guard throws, because of `resolveNavigationPromiseOnError`. Without that
  // option, this line would fail the test.
  await router.navigateByUrl('/product');
  expect(showMessageAlert.mock.calls).toEqual(expectedAlerts);
  // For an `AppError`, the handler returns before it reaches `offerReload`.
  expect(document.querySelector('dialog')).toBeNull();
  expect(router.url).toBe('/home');
});

it('whenPageOpen waits for the page, and until no other navigation is running', async () => {
  let answer = (_isLetIn: boolean): void => undefined;
  // Keeps the navigation to `/product` running until the test calls `answer`, which is set only
  // once the guard has run.
  letIn = () => new Promise<boolean>(done => (answer = done));
  const router = TestBed.inject(Router);
  const arrived = vi.fn();
  const settled = () => new Promise(done => setTimeout(done, 10));
  await router.navigateByUrl('/form/list');
  void TestBed.inject(RouterService)
    .whenPageOpen(url => url === '/form')
    .then(arrived);
  await router.navigateByUrl('/form');
  const onward = router.navigateByUrl('/product');
  await settled();
  expect(arrived).not.toHaveBeenCalled();
  // Refusing cancels the navigation, so `/form` is still the open page and nothing else is
  // running.
  answer(false);
  await onward;
  await settled();
  expect(arrived).toHaveBeenCalledOnce();
});
