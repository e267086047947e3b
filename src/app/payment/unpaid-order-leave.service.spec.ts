/*
 * Checks when the pay page may be left at once, when the user is asked first, and when `returned$`
 * emits. The router, the app's status and the current URL are plain fakes, so a test plays the
 * router itself: it calls `leaveConfirm`, gets false, and then sends the cancellation that the
 * service waits for. Alerts are observed through `FakeOverlays`.
 */
import { TestBed } from '@angular/core/testing';
import { NavigationCancel, NavigationStart, Router } from '@angular/router';
import { Subject } from 'rxjs';
import { AppStatusService } from '@app/core/common/app-status.service';
import { RouterService } from '@app/core/navigation/router.service';
import { secondTry } from '@app/core/navigation/second-try';
import { SwipeGestureService } from '@app/core/navigation/swipe-gesture.service';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import { UnpaidOrderLeaveService } from './unpaid-order-leave.service';

/**
 * `target` is the URL that the user is navigating to, while `places` holds the one they are on.
 * Both `navigation` and `places` are returned as mutable objects, so a test can change them after
 * the service has been created.
 */
function setUp(target = '/tabs/tmc') {
  const [events, resume, overlays] = [new Subject<unknown>(), new Subject<void>(), new FakeOverlays()];
  const places = { getCurrentUrl: () => '/pay' };
  const navigation = { extractedUrl: target, extras: {} as { info?: unknown } };
  TestBed.configureTestingModule({
    providers: [
      UnpaidOrderLeaveService,
      provideOverlays(overlays),
      { provide: Router, useValue: { events, currentNavigation: () => navigation } },
      { provide: RouterService, useValue: places },
      { provide: AppStatusService, useValue: { onResume: () => resume } },
      { provide: SwipeGestureService, useValue: { setSwipeGestureEnabled: () => undefined } },
    ],
  });
  // Stands for the router's reaction to a guard that returned false. Without this event the
  // service opens no alert and calls no `quit`.
  const refuse = () => events.next(new NavigationCancel(1, target, ''));
  return {
    pageLeave: TestBed.inject(UnpaidOrderLeaveService),
    navigation,
    events,
    refuse,
    resume,
    overlays,
    places,
  };
}

/** An alert opens only a few promises after its cause. */
const nextTask = () => new Promise(done => setTimeout(done));

it('the user is asked once, after the navigation was cancelled, and then leaves', async () => {
  const { pageLeave, events, refuse, overlays } = setUp();
  const quit = vi.fn();
  // The second call finds `isAsking` set and doesn't subscribe to the router again. Otherwise one
  // cancellation would open two alerts.
  expect([pageLeave.leaveConfirm(quit), pageLeave.leaveConfirm(quit)]).toEqual([false, false]);
  // Another router event must not trigger the question, since the cancellation that follows would
  // close the alert.
  events.next(new NavigationStart(2, ''));
  await nextTask();
  expect(overlays.created).toHaveLength(0);
  refuse();
  await vi.waitFor(() => expect(overlays.created).toHaveLength(1));
  await overlays.top('alert')!.tap('退出');
  expect(quit).toHaveBeenCalledOnce();
  // Inside `leaveWithoutConfirm`, the pay page can be left without a question. Afterwards, the app must ask
  // the user again.
  expect(await pageLeave.leaveWithoutConfirm(async () => pageLeave.leaveConfirm(quit))).toBe(true);
  expect(pageLeave.leaveConfirm(quit)).toBe(false);
});

it('a repeated navigation and one after the payment leave without a question', async () => {
  const { pageLeave, navigation, places, overlays } = setUp('/pay');
  const quit = vi.fn();
  // A page that failed to open must not leave `skipsQuestion` set.
  await pageLeave.leaveWithoutConfirm(async () => false);
  navigation.extras.info = secondTry;
  expect(pageLeave.leaveConfirm(quit)).toBe(true);
  // Removes the mark of the repeated navigation, so that the true expected at the end can come
  // only from the ended payment.
  navigation.extras.info = undefined;
  const showOutcome = () => pageLeave.showOutcome(async () => false, '支付成功', quit);
  // The result page doesn't open and the user is still on `/pay`, so the alert with the button for
  // the order appears.
  await showOutcome();
  await overlays.top('alert')!.tap('查看订单');
  expect(quit).toHaveBeenCalledOnce();
  // Now the user is already elsewhere when opening fails. `showOutcome` returns early, without an
  // alert and with `isOver` still true, so leaving needs no question.
  places.getCurrentUrl = () => '/elsewhere';
  await showOutcome();
  expect(pageLeave.leaveConfirm(quit)).toBe(true);
  expect(overlays.top('alert')).toBeUndefined();
});

it('a running payment blocks leaving without a question, except for the sign-in page', async () => {
  const { pageLeave, refuse, overlays } = setUp();
  expect(pageLeave.leaveConfirm(vi.fn(), 'paying')).toBe(false);
  refuse();
  // Gives an alert the time to open, because the check for zero overlays would otherwise pass too
  // early.
  await nextTask();
  expect(overlays.created).toHaveLength(0);
  // The test module can't be configured again once a service has been injected from it.
  TestBed.resetTestingModule();
  // The sign-in target is checked before the state of the order, so it wins even over `paying`.
  expect(setUp('/auth/login').pageLeave.leaveConfirm(vi.fn(), 'paying')).toBe(true);
});

it("an order that can't be paid is left without a question", async () => {
  const { pageLeave, refuse, overlays } = setUp();
  const quit = vi.fn();
  expect(pageLeave.leaveConfirm(quit, 'closed')).toBe(false);
  refuse();
  // `quit` also waits for the cancellation here; only the alert is left out.
  await vi.waitFor(() => expect(quit).toHaveBeenCalledOnce());
  expect(overlays.created).toHaveLength(0);
});

it('`returned$` emits once if the user leaves the app again within 3 s and comes back', () => {
  vi.useFakeTimers();
  const { pageLeave, resume } = setUp('/pay');
  const listener = vi.fn();
  pageLeave.returned$.subscribe(listener);
  resume.next();
  vi.advanceTimersByTime(2000);
  resume.next();
  // This is 4999 ms after the first return. The second one, at 2000 ms, restarted the 3 s, so the
  // emission is due at 5000 ms.
  vi.advanceTimersByTime(2999);
  expect(listener).not.toHaveBeenCalled();
  vi.advanceTimersByTime(3000);
  vi.useRealTimers();
  expect(listener).toHaveBeenCalledOnce();
});

it('`returned$` emits only while the pay page is shown', () => {
  vi.useFakeTimers();
  const { pageLeave, resume, places } = setUp('/pay');
  const listener = vi.fn();
  pageLeave.returned$.subscribe(listener);
  resume.next();
  vi.advanceTimersByTime(3000);
  // A page below `/pay` counts as another page. The URL is compared when the 3 s are over, so the
  // single call comes from the first return.
  places.getCurrentUrl = () => '/pay/stops';
  resume.next();
  vi.advanceTimersByTime(3000);
  // Real timers come back before the expectation, so a failure can't leave the fake ones to a
  // later test.
  vi.useRealTimers();
  expect(listener).toHaveBeenCalledOnce();
});
