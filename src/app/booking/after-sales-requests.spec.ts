/*
 * Tests the course of a refund request from the first question about the fee to what the user sees
 * at the end. `setUp` builds new fakes for the overlays, router and session, and returns them so
 * that a test can steer them. A test starts `send` without awaiting it and then answers the
 * alerts. Some tests also move the user or change the identity before a pending Subject emits.
 */
import { TestBed } from '@angular/core/testing';
import { Subject, of, throwError } from 'rxjs';
import { AppError, ErrorCode, ErrorType } from '@app/core/http/app-error';
import { RouterService } from '@app/core/navigation/router.service';
import { StorageService } from '@app/core/session/storage.service';
import { FakeOverlays, provideOverlays } from '../../testing/overlays';
import { AfterSalesRequests } from './after-sales-requests';

/**
 * Prepares a refund request from a page that shows a fee of ￥5. Each time the order is loaded again, its fee
 * is the next number in `fees`, or ￥5 if none is left.
 */
function setUp(fees: number[] = []) {
  const overlays = new FakeOverlays();
  const sessionChange$ = new Subject<string>();
  // The router fake reads `url` at each call, so a test moves the user to another page by
  // assigning it.
  const place = { url: '/refund' };
  const backToOrder = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      provideOverlays(overlays),
      { provide: RouterService, useValue: { getCurrentUrl: () => place.url, backToOrder } },
      { provide: StorageService, useValue: { sessionChange$ } },
    ],
  });
  // The class calls `inject` in its field initializers, so it can't be created outside an
  // injection context.
  const requests = TestBed.runInInjectionContext(() => new AfterSalesRequests());
  // Stays silent until a test emits, which keeps the request pending while the user leaves the
  // page or changes identity.
  const answer = new Subject<string>();
  const request = vi.fn((_: { fee: number }) => answer);
  const loadOrder = vi.fn(() => of({ fee: fees.shift() ?? 5 }));
  const showOutcome = vi.fn(async () => true);
  const send = (isPossible = true) =>
    requests.send({
      orderId: '1',
      orderUrl: '/orders/1',
      name: '退票',
      message: '',
      loadOrder,
      isStillPossible: () => isPossible,
      agreement: {
        order: { fee: 5 },
        termsOf: ({ fee }) => ({ about: ['<张三>'], costs: [{ name: '退票费', text: `￥${fee}` }] }),
      },
      request,
      showOutcome,
    });
  // Alerts open asynchronously after `send` starts or a button is tapped, so this polls until one
  // is there.
  const question = () => vi.waitFor(() => expect(overlays.top('alert')).toBeDefined());
  const tap = async (text: string) => {
    await question();
    await overlays.top('alert')!.tap(text);
  };
  // Parses the alert's HTML and returns its text, so tests compare what the user reads and not the
  // markup. Without an open alert it returns '', which is how tests check that nothing is shown.
  const message = () => {
    const html = overlays.top('alert')?.options['message'];
    return new DOMParser().parseFromString(String(html ?? ''), 'text/html').body.textContent;
  };
  return {
    send,
    tap,
    question,
    message,
    overlays,
    loadOrder,
    request,
    answer,
    showOutcome,
    place,
    sessionChange$,
    backToOrder,
  };
}

it.each(['取消', undefined])('a refund request is not sent unless the user confirms it (%s)', async text => {
  const { send, question, message, overlays, loadOrder, request } = setUp();
  // Awaiting here would block the test, because `send` finishes only after the alert is answered.
  const sent = send();
  await question();
  expect(message()).toContain('<张三>');
  expect(message()).toContain('￥5');
  // If `text` is undefined, the user taps beside the alert instead of a button. That must count as 取消, too.
  if (text) await overlays.top('alert')!.tap(text);
  else await overlays.top('alert')!.dismiss(undefined, 'backdrop');
  await sent;
  // Even the reload of the order must wait for the user's consent.
  expect(loadOrder).not.toHaveBeenCalled();
  expect(request).not.toHaveBeenCalled();
});

it('the user confirms each new fee before the refund request is sent', async () => {
  // The page shows 5. After the first consent the reload gives 8, so the user is asked again. The
  // second reload gives 9, which differs from 8, and brings a third question. The last reload
  // gives 9 again, equal to the confirmed fee, and the request goes out.
  const { send, tap, question, message, request } = setUp([8, 9, 9]);
  void send();
  await tap('确定退票');
  await question();
  expect(message()).toContain('￥8（原￥5）');
  await tap('确定退票');
  await question();
  // The old fee in brackets is the one confirmed last, 8, and not the 5 that the page showed at
  // first.
  expect(message()).toContain('￥9（原￥8）');
  expect(request).not.toHaveBeenCalled();
  await tap('确定退票');
  await vi.waitFor(() => expect(request).toHaveBeenCalledExactlyOnceWith({ fee: 9 }));
});

it('an order that cannot be loaded shows that no refund request was sent', async () => {
  const { send, tap, question, message, loadOrder, request } = setUp();
  loadOrder.mockReturnValue(throwError(() => new AppError(ErrorType.http, ErrorCode.offline, '')));
  void send();
  await tap('确定退票');
  await question();
  expect(message()).toContain('退票申请未提交');
  expect(request).not.toHaveBeenCalled();
});

it.each([
  ['the result page opens if the user has waited for the refund request', {}, 1, ''],
  [
    'an alert about the sent refund request opens if the user is on another page',
    { url: '/mine' },
    0,
    '退票申请已提交',
  ],
  [
    'no alert opens if the user is on the order page, which shows the refund request',
    { url: '/tabs/orders/1' },
    0,
    '',
  ],
  ['nothing about the refund request is shown after a change of identity', { isNextUser: true }, 0, ''],
])('%s', async (_, { url, isNextUser }: { url?: string; isNextUser?: boolean }, times, expectedMessage) => {
  const { send, tap, message, overlays, request, answer, showOutcome, place, sessionChange$ } = setUp();
  const sent = send();
  await tap('确定退票');
  await vi.waitFor(() => expect(request).toHaveBeenCalled());
  // The user moves only after the request has gone out, so the cases differ just in how its
  // outcome is shown. '/tabs/orders/1' counts as the order page, because its last two parts match
  // those of '/orders/1'.
  place.url = url ?? place.url;
  // Must come before the answer: the change ends the wait, so the answer emitted next reaches
  // nobody.
  if (isNextUser) sessionChange$.next('identity');
  answer.next('');
  await sent;
  expect(showOutcome).toHaveBeenCalledTimes(times);
  expect(message()).toBe(expectedMessage);
  // The alert must also have a button that only closes it: the user may be filling in a form on another page.
  if (expectedMessage) expect(overlays.top('alert')!.buttons).toEqual(['知道了', '查看订单']);
});

it.each([
  ['with a button to the order', {}, '您已离开申请页面，本次退票申请未提交', ['知道了', '查看订单']],
  [
    'without that button on the order page',
    { url: '/tabs/orders/1' },
    '您已离开申请页面，本次退票申请未提交',
    ['知道了'],
  ],
  [
    'and that the order has changed',
    { isOver: true },
    '订单状态已变化，本次退票申请未提交',
    ['知道了', '查看订单'],
  ],
  ['unless the identity has changed', { isNextUser: true }, '', undefined],
])(
  'a user who leaves during loading sees that nothing was sent, %s',
  async (_, left, expectedMessage, buttons) => {
    const { url = '/mine', isOver, isNextUser } = left as { url?: string; isOver?: true; isNextUser?: true };
    const { send, tap, message, overlays, request, loadOrder, place, sessionChange$ } = setUp();
    // Holds the reload open, so that the user can leave between confirming the fee and the check
    // that precedes sending.
    const order = new Subject<{ fee: number }>();
    loadOrder.mockReturnValue(order);
    // With `isOver`, the reloaded order no longer allows a refund. That reason is then shown
    // instead of the one about leaving the page.
    const sent = send(!isOver);
    await tap('确定退票');
    await vi.waitFor(() => expect(loadOrder).toHaveBeenCalled());
    place.url = url;
    if (isNextUser) sessionChange$.next('identity');
    // The fee is still the confirmed 5, so a changed fee can't be what stops the request.
    order.next({ fee: 5 });
    await sent;
    expect(request).not.toHaveBeenCalled();
    expect(message()).toBe(expectedMessage);
    // After a change of identity no alert is open, so the buttons are undefined too.
    expect(overlays.top('alert')?.buttons).toEqual(buttons);
  },
);
