/*
 * Tests the services for alerts, toasts, loading overlays, windows and action sheets against
 * `FakeOverlays`, which stands in for Ionic's controllers. A test calls a service, then looks at
 * what the fake has recorded: `created` also keeps overlays that have closed, while `top` gives
 * the one that is open, if need be of one kind. Buttons are pressed with `tap` on such an overlay.
 * Many tests are about order: they start two calls without waiting in between, or hold back a
 * response with a `Subject`. Those about delays use fake timers and advance them by hand.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { NEVER, Subject, firstValueFrom } from 'rxjs';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import { AppError, ErrorType } from '../http/app-error';
import { BusinessErrorHandler } from '../http/business-error-handler';
import { getLogger } from '../logging/logger';
import { ActionSheetService } from './action-sheet.service';
import { AlertService } from './alert.service';
import { LoadingService, backAllowed } from './loading.service';
import { unlockPageWithLastOverlay } from './page-lock';
import { ToastController } from './overlay-controllers';
import { PopWindowService } from './pop-window.service';
import { findBackHandler } from './top-window';
import { ToastService } from './toast.service';

let overlays: FakeOverlays;
// A new fake for each test, so that `created` holds only the overlays of that test.
beforeEach(() => {
  overlays = new FakeOverlays();
  TestBed.configureTestingModule({ providers: [provideOverlays(overlays)] });
});

describe('alerts', () => {
  it('an alert closes the toast, loading overlay or alert that is open', async () => {
    void TestBed.inject(ToastService).show({ message: '保存成功!' });
    await TestBed.inject(LoadingService).show({ message: '加载中' });
    const alert = TestBed.inject(AlertService);
    await alert.showMessageAlert('一');
    await alert.showMessageAlert('二');
    // Closed overlays stay in `created`, so the filter is needed: the toast, the loading overlay
    // and the first alert are still listed there.
    expect(overlays.created.filter(({ isOpen }) => isOpen)).toHaveLength(1);
    expect(overlays.top()).toMatchObject({ options: { message: '二' }, buttons: ['知道了'] });
  });

  // `as const` keeps the names as literal types. With plain strings, TypeScript would not accept
  // `[show]` as a method of the service.
  it.each([
    ['showAlertWithSingleButton', ['确定']],
    ['showAlertWithCustomOptions', ['取消', '确定']],
  ] as const)('%s has the buttons %s', async (show, buttons) => {
    const okCallback = vi.fn();
    await TestBed.inject(AlertService)[show]({ title: '温馨提示', message: '确定吗?', okCallback });
    expect(overlays.top()!.buttons).toEqual(buttons);
    await overlays.top()!.tap('确定');
    expect(okCallback).toHaveBeenCalledOnce();
  });

  // `show` drops the later alerts, whereas `showMessageAlert` in the test above replaces the
  // earlier one.
  it('of several alerts within 1.5 seconds only the first one shows', async () => {
    vi.useFakeTimers();
    const alert = TestBed.inject(AlertService);
    ['一', '二', '三'].forEach(message => alert.show({ message }));
    await vi.advanceTimersByTimeAsync(1500);
    // Exactly 1500 ms after the first alert, the next one shows again.
    alert.show({ message: '四' });
    await vi.advanceTimersByTimeAsync(0);
    // Go back to real timers before the check: if it failed first, the fake ones would stay on for
    // the next test.
    vi.useRealTimers();
    // This looks at all overlays ever created, so the second and third alerts were never opened,
    // not just closed early.
    expect(overlays.created.map(({ options }) => options['message'])).toEqual(['一', '四']);
  });
});

it('an alert keeps paragraphs and line breaks, and removes scripts', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  const image = '<img src="x" onerror="alert(1)">';
  await TestBed.inject(AlertService).showMessageAlert(`<p>a<br>b</p>${image}`);
  // Only the attribute `onerror` is gone. The image itself stays, like the paragraph and the line
  // break.
  expect(overlays.top()!.options['message']).toBe('<p>a<br>b</p><img src="x">');
});

it('showIfSlow shows an overlay only for requests that take longer than 300 ms', async () => {
  vi.useFakeTimers();
  const loading = TestBed.inject(LoadingService);
  loading.showIfSlow({ message: '正在验价...' });
  await vi.advanceTimersByTimeAsync(250);
  void loading.dismiss();
  // Wait far beyond the 300 ms, to show that `dismiss` at 250 has cancelled the overlay and not
  // just come before it.
  await vi.advanceTimersByTimeAsync(1000);
  expect(overlays.created).toHaveLength(0);
  loading.showIfSlow({ message: '正在验价...' });
  await vi.advanceTimersByTimeAsync(300);
  expect(overlays.top()).toMatchObject({ options: { message: '正在验价...' } });
  vi.useRealTimers();
});

it('a loading overlay that is closed while it opens never shows', async () => {
  const loading = TestBed.inject(LoadingService);
  // Both calls start in the same turn, so `dismiss` comes while `show` is still waiting for its
  // overlay to be created.
  await Promise.all([loading.show({ message: '加载中' }), loading.dismiss()]);
  expect(overlays.top()).toBeUndefined();
});

it('cover closes its overlay with the response, and leaves that of the next request open', async () => {
  const loading = TestBed.inject(LoadingService);
  const answer = new Subject<string>();
  const result = firstValueFrom(loading.cover('查询中', answer));
  // `cover` subscribes to the request only once its overlay is open, so a response sent before
  // this would be lost.
  await vi.waitFor(() => expect(answer.observed).toBe(true));
  expect(overlays.top('loading')!.options['message']).toBe('查询中');
  answer.next('ok');
  await result;
  expect(overlays.top('loading')).toBeUndefined();

  await loading.show({ message: '提交中' });
  // Gives a late closing by the first `cover` the chance to run. It would hit the overlay of the
  // next request.
  await Promise.resolve();
  expect(overlays.top('loading')).toBeDefined();
  await loading.dismiss();

  // The caller gives up while the overlay is still opening. The timer in the next line lets the
  // opening finish, so that an overlay left behind would be seen.
  loading.cover('查询中', NEVER).subscribe().unsubscribe();
  await new Promise(done => setTimeout(done));
  expect(overlays.top('loading')).toBeUndefined();
});

it('cover sends an order only under its overlay, and a request that only loads data at once', async () => {
  const loading = TestBed.inject(LoadingService);
  const order = new Subject<string>();
  // `order` completes below without a value, which makes `firstValueFrom` reject. Without `catch`,
  // that would be an unhandled rejection.
  void firstValueFrom(loading.cover('提交订单...', order)).catch(() => undefined);
  expect(order.observed).toBe(false);
  await vi.waitFor(() => expect(order.observed).toBe(true));
  expect(overlays.top('loading')).toBeDefined();
  order.complete();

  // The response arrives before the overlay has opened. The overlay that the caller opens next must stay.
  const data = new Subject<string>();
  // With `backAllowed`, the request goes out in the same turn, before any overlay is open.
  const next = firstValueFrom(loading.cover('查询中', data, backAllowed));
  expect(data.observed).toBe(true);
  data.next('ok');
  await next.then(() => loading.show({ message: '提交中' }));
  await new Promise(done => setTimeout(done));
  const open = overlays.created.filter(({ isOpen }) => isOpen);
  expect(open.map(({ options }) => options['message'])).toEqual(['提交中']);
});

describe('coverNavigation', () => {
  it('keeps the overlay and blocks "back" until the next page has opened', async () => {
    const loading = TestBed.inject(LoadingService);
    await loading.show({ message: '提交订单...' });
    const arrival = new Subject<boolean>();
    const hasCome = loading.coverNavigation(() => firstValueFrom(arrival));
    expect(findBackHandler()).toBeDefined();
    // During the navigation, `dismiss` leaves the overlay open, as the next line checks.
    await loading.dismiss();
    expect(overlays.top('loading')?.options).toMatchObject({ message: '提交订单...' });
    // The next page shows and closes a loading overlay of its own while it loads its data. The first overlay
    // must stay open.
    await loading.showUnlessOpen({ message: '加载中' });
    await loading.dismiss();
    // The second overlay was really created and then closed, so `dismiss` has found the right one
    // of the two.
    expect(overlays.created.map(({ isOpen }) => isOpen)).toEqual([true, false]);
    arrival.next(true);
    expect(await hasCome).toBe(true);
    await vi.waitFor(() => expect(overlays.top('loading')).toBeUndefined());
    expect(findBackHandler()).toBeUndefined();
  });

  it('closes the overlay after 30 seconds if the next page does not open', async () => {
    vi.useFakeTimers();
    const loading = TestBed.inject(LoadingService);
    const abort = vi.fn();
    vi.spyOn(TestBed.inject(Router), 'currentNavigation').mockReturnValue({ abort } as never);
    // This navigation never ends, so only the time limit can settle `hasCome`. The `true` is what
    // sets `skipsReloadOffer` during the wait.
    const hasCome = loading.coverNavigation(() => new Promise(() => undefined), true);
    await vi.advanceTimersByTimeAsync(29_000);
    expect([overlays.top('loading')?.isOpen, loading.skipsReloadOffer]).toEqual([true, true]);
    await vi.advanceTimersByTimeAsync(1000);
    vi.useRealTimers();
    // At the limit, the promise resolves to false and doesn't reject, so a caller needs no `catch`
    // for it.
    expect([await hasCome, overlays.top('loading'), loading.skipsReloadOffer]).toEqual([
      false,
      undefined,
      false,
    ]);
    // The caller of `coverNavigation` now shows a message that the next page didn't open. `abort` stops the
    // loading of that page: if it opened later, it would replace the message.
    expect(abort).toHaveBeenCalledOnce();
    expect(findBackHandler()).toBeUndefined();
  });
});

it('of two alerts or toasts at the same time the later one stays', async () => {
  const alert = TestBed.inject(AlertService);
  await Promise.all([alert.showMessageAlert('一'), alert.showMessageAlert('二')]);
  expect(overlays.created.filter(({ isOpen }) => isOpen)).toHaveLength(1);
  expect(overlays.top()!.options).toMatchObject({ message: '二' });

  const toast = TestBed.inject(ToastService);
  const first = toast.show({ message: '三' });
  void toast.show({ message: '四' });
  // The first toast is replaced and nobody taps it, yet its promise has to settle. Otherwise a
  // caller that waits for it would hang.
  await first;
  await vi.waitFor(() => expect(overlays.top('toast')?.options).toMatchObject({ message: '四' }));
});

describe('the message of a business error', () => {
  const showError = (message: string) =>
    BusinessErrorHandler.handleError(new AppError(ErrorType.business, 3, message), 'save', getLogger('Test'));
  const showToast = (message: string) => void TestBed.inject(ToastService).show({ message });
  // Advancing by 0 ms runs the promises and timers that are due, so toasts finish opening or
  // closing, but none reaches the end of its duration.
  const openToasts = async () => {
    await vi.advanceTimersByTimeAsync(0);
    return overlays.created.filter(({ isOpen }) => isOpen).map(({ options }) => options['message']);
  };

  it.each([
    ['another toast', showToast],
    ['that of another business error', showError],
  ])('replaces %s, also one that is just opening', async (_name, showFirst) => {
    vi.useFakeTimers();
    vi.spyOn(console, 'warn').mockReturnValue();
    // `BusinessErrorHandler` has no injector, so it creates its own controller.
    const { create, getTop } = overlays.controller('toast');
    // Replacing the methods on the prototype also reaches a controller that is created with `new`,
    // which the providers of `TestBed` can't.
    vi.spyOn(ToastController.prototype, 'create').mockImplementation(create as never);
    vi.spyOn(ToastController.prototype, 'getTop').mockImplementation(getTop as never);
    showFirst('一');
    expect(await openToasts()).toEqual(['一']);
    showError('二');
    expect(await openToasts()).toEqual(['二']);
    // No waiting between these two calls: the error arrives while the first toast is still
    // opening. Above, each toast was open before the next came.
    showFirst('三');
    showError('四');
    expect(await openToasts()).toEqual(['四']);
    vi.useRealTimers();
  });
});

// The modal goes first while the loading overlay is still there, so the page stays locked. It is
// unlocked only after the second one.
it('the page is unlocked after two overlays have closed at the same time', async () => {
  unlockPageWithLastOverlay();
  document.body.className = 'backdrop-no-scroll';
  // Inside <svg>, the browser doesn't turn these tags into Ionic's elements, which another spec may have
  // registered.
  document.body.innerHTML = `<ion-app><ion-router-outlet aria-hidden="true"></ion-router-outlet></ion-app>
    <svg><ion-modal></ion-modal><ion-loading></ion-loading></svg>`;
  const isLocked = () => !!document.querySelector('[aria-hidden]') && !!document.body.className;
  for (const [name, stays] of [
    ['Modal', true],
    ['Loading', false],
  ] as const) {
    const overlay = document.querySelector(`ion-${name.toLowerCase()}`)!;
    // The event is sent while the element is still in the document, and it is removed right after.
    // So whether it was the last overlay can only be told a moment later, hence the wait before
    // the check.
    overlay.dispatchEvent(new Event(`ion${name}DidDismiss`, { bubbles: true }));
    overlay.remove();
    await Promise.resolve();
    expect(isLocked()).toBe(stays);
  }
  // Removes the page, so that later tests don't find its elements.
  document.body.replaceChildren();
});

it('a toast can have a button that closes it', async () => {
  const toast = TestBed.inject(ToastService);
  const closed = toast.show({ message: '请联系管理员', showCancelButton: true });
  await vi.waitFor(() => expect(overlays.top('toast')).toBeDefined());
  expect(overlays.top()!.options).toMatchObject({
    duration: 2000,
    position: 'bottom',
    cssClass: 'toast-css',
  });
  // The promise of `show` settles when the toast closes, not when it opens, so the test keeps it
  // and waits for it only after the tap.
  await overlays.top()!.tap('关闭');
  await closed;
});

it('a window returns the data that it closes with', async () => {
  const windows = TestBed.inject(PopWindowService);
  const onDismiss = vi.fn();
  const result = windows.show({ component: class {}, cssClass: 'custom-modal' }, false, onDismiss);
  await vi.waitFor(() => expect(overlays.top('modal')).toBeDefined());
  expect(overlays.top()!.options).toMatchObject({ cssClass: 'custom-modal', mode: 'ios' });
  expect(overlays.top()!.options).not.toHaveProperty('enterAnimation');
  await windows.dismiss({ data: { id: 5 } });
  // The caller gets the whole result with its `data` property, but `onDismiss` gets only the data
  // itself.
  expect(await result).toMatchObject({ data: { id: 5 } });
  expect(onDismiss).toHaveBeenCalledWith({ id: 5 });
});

it('an action sheet returns the selected item', async () => {
  const handler = vi.fn();
  const items = [{ value: '拍照' }, { value: '相册' }];
  // `present` resolves once the sheet is open and doesn't wait for a choice. The choice arrives
  // through `handler`.
  await TestBed.inject(ActionSheetService).present(items, handler);
  // The service adds the last button, to cancel. It isn't among the items.
  expect(overlays.top()!.buttons).toEqual(['拍照', '相册', '取消']);
  await overlays.top()!.tap('相册');
  expect(handler).toHaveBeenCalledWith(items[1]);
});
