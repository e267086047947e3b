/*
 * These tests follow a submission through the lock: the tap takes it, the checks run, `place`
 * sends the order, and the lock is released when its promise settles. `tap` starts a submission,
 * and the functions in `ends` let the test decide when a sent order finishes. Leaving is played in
 * three ways that reach different parts of the lock: `left` closes the form, a real Router
 * navigation starts another page, and a new `router.url` changes the current address.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { type Observable, Subject, firstValueFrom, of } from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import { RouterService } from '@app/core/navigation/router.service';
import { StorageService } from '@app/core/session/storage.service';
import { FakeOverlays, provideOverlays } from '../../testing/overlays';
import { type SubmitContext, OrderSubmitLock } from './order-submit-lock';

function setup() {
  // `getCurrentUrl` reads `url` at the time of the call, so a test moves the user by assigning it.
  // Navigations of the Angular Router don't change it.
  const router = { url: '/fill-order', getCurrentUrl: () => router.url, backToOrder: vi.fn() };
  const sessionChange$ = new Subject<string>();
  const overlays = new FakeOverlays();
  TestBed.configureTestingModule({
    providers: [
      OrderSubmitLock,
      provideOverlays(overlays),
      { provide: RouterService, useValue: router },
      { provide: StorageService, useValue: { sessionChange$ } },
    ],
  });
  const submitLock = TestBed.inject(OrderSubmitLock);
  const left = new Subject<void>();
  /**
   * Each function ends one of the order requests that were sent. It returns the values of `isPageActive` and
   * `isSameUser` at that moment.
   */
  const ends: (() => [isPageActive: boolean, isSameUser: boolean])[] = [];
  const place = vi.fn(
    ({ isPageActive, isSameUser }: SubmitContext) =>
      new Promise<void>(done =>
        ends.push(() => {
          // The lock is released in a later microtask, after the promise has resolved, so the two
          // values read next still show the state before the release.
          done();
          return [isPageActive(), isSameUser()];
        }),
      ),
  );
  // The default checks pass synchronously, so an accepted tap has called `place` by the time `tap`
  // returns. A tap that is ignored leaves the count unchanged at once.
  const tap = (preOrderChecks$: Observable<boolean> = of(true), destroyed$ = left) =>
    submitLock.run(preOrderChecks$, destroyed$, place);
  /** Resolves when the pending promises have settled. */
  const settled = () => new Promise(done => setTimeout(done));
  return { submitLock, overlays, router, sessionChange$, left, ends, place, tap, settled };
}

it('only one order submission runs at a time, from the tap until its result has been handled', async () => {
  const { ends, place, tap, settled } = setup();
  const answer = new Subject<boolean>();
  tap(answer);
  tap();
  expect(place).not.toHaveBeenCalled();
  answer.next(true);
  tap();
  expect(place).toHaveBeenCalledTimes(1);
  expect(ends[0]()).toEqual([true, true]);
  await settled();
  tap();
  expect(place).toHaveBeenCalledTimes(2);
});

it('a second tap shows an overlay only if the user has left the form and returned while the order is being sent', async () => {
  const { ends, tap, settled, overlays } = setup();
  const answer = new Subject<boolean>();
  tap(answer);
  tap();
  answer.next(true);
  tap();
  await settled();
  expect(overlays.created).toEqual([]);
  // The navigation sets `hasDeparted`, which was reset when the order was sent. With an order
  // still being placed, the next tap then opens the waiting overlay.
  await TestBed.inject(Router).navigateByUrl('/');
  tap();
  await settled();
  expect(overlays.top('loading')).toBeDefined();
  ends[0]();
  await settled();
  expect(overlays.top()).toBeUndefined();
});

it('the loading overlay of the next page stays open when the submission ends', async () => {
  const { ends, tap, settled, overlays, router } = setup();
  tap();
  router.url = '/pay-result';
  await TestBed.inject(LoadingService).show({ message: '确认结果中' });
  // The order was being sent and the address has changed, so the release may close
  // `waitingOverlay` alone. No second tap opened one here, and the page keeps its own overlay.
  ends[0]();
  await settled();
  expect(overlays.top('loading')).toBeDefined();
});

it('if the user opens another page while the checks run, they end and their overlay closes, but not that of the page', async () => {
  const { left, place, tap, settled, overlays } = setup();
  const loading = TestBed.inject(LoadingService);
  const answer = new Subject<boolean>();
  tap(answer);
  await loading.show({ message: '正在检查参数...' });
  await TestBed.inject(Router).navigateByUrl('/');
  await settled();
  // Leaving ends the subscription to the checks. Nothing was being placed yet, so the release
  // closes the overlay that the checks had shown.
  expect(answer.observed).toBe(false);
  expect(overlays.top()).toBeUndefined();

  await loading.show({ message: '加载中···' });
  // The release also dropped the subscription to `destroyed$`. Otherwise the form, closing late,
  // would dismiss the overlay of the page that is open now.
  left.next();
  await settled();
  expect(overlays.top('loading')).toBeDefined();
  tap();
  expect(place).toHaveBeenCalledTimes(1);
});

it('an overlay covers the form until the page of the new order has opened', async () => {
  const { submitLock, overlays, router } = setup();
  const opened = new Subject<boolean>();
  // `backToOrder` stays pending until `opened` emits, which keeps the navigation going long enough
  // to see the overlay over it.
  router.backToOrder.mockReturnValue(firstValueFrom(opened));
  await submitLock.showOrderPlaced('/orders/7');
  await overlays.top('alert')!.tap('查看订单');
  await vi.waitFor(() => expect(overlays.top('loading')).toBeDefined());
  opened.next(true);
  await vi.waitFor(() => expect(overlays.top('loading')).toBeUndefined());
});

it('no order is sent after the user has left, and no second one while the first is running', async () => {
  const { left, ends, place, tap, settled } = setup();
  const answer = new Subject<boolean>();
  tap(answer);
  left.next();
  answer.next(true);
  expect(place).not.toHaveBeenCalled();

  tap();
  // The order is already out, so leaving doesn't cancel `place`. It just makes `isPageActive`
  // false, and the lock stays held against the next tap.
  left.next();
  tap();
  expect(place).toHaveBeenCalledTimes(1);
  expect(ends[0]()).toEqual([false, true]);
  await settled();
  tap();
  expect(place).toHaveBeenCalledTimes(2);
});

it('no order is sent for the next user, and earlier orders do not hold up theirs', () => {
  const { sessionChange$, ends, place, tap } = setup();
  const answer = new Subject<boolean>();
  tap(answer);
  sessionChange$.next('identity');
  // The checks are still subscribed after the user change, but `isPageActive` includes
  // `isSameUser`, so their "yes" is filtered out.
  answer.next(true);
  expect(place).not.toHaveBeenCalled();

  tap();
  sessionChange$.next('identity');
  tap();
  expect(place).toHaveBeenCalledTimes(2);
  // Each submission compares its own token with the current one. The first has lost its place to
  // the second, so it reads false twice, and its end can't release the lock that the second holds.
  expect(ends.map(end => end())).toEqual([
    [false, false],
    [true, true],
  ]);
});

it('`isPageActive` is false on another page', () => {
  const { router, ends, tap } = setup();
  tap();
  router.url = '/home';
  expect(ends[0]()).toEqual([false, true]);
});
