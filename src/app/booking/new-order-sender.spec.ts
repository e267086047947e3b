/*
 * Checks what `NewOrderSender` returns and what it leaves on the device, depending on how a
 * submission ends. `setUp` builds the sender over fake overlays and a device store, and hands out
 * the subjects that decide when the gateway answers and when the user changes. The sender opens
 * the overlay and stores the order before it calls `send`, so an event that concerns the request
 * has to wait for that call.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { unconfirmedOrdersKey } from '@app/core/constants/storage-keys';
import { LoadingController } from '@app/core/feedback/overlay-controllers';
import type { RequestOptions } from '@app/core/http/api-http-client';
import { AppError, ErrorCode, ErrorType } from '@app/core/http/app-error';
import { beforeExpiry } from '@app/core/http/skip-error-popup';
import { RouterService } from '@app/core/navigation/router.service';
import { StorageService } from '@app/core/session/storage.service';
import { FakeOverlays, provideOverlays } from '../../testing/overlays';
import { provideUnconfirmedOrders } from '../../testing/unconfirmed-orders';
import { NewOrderSender } from './new-order-sender';
import type { SentOrder } from './order-fingerprint';

function setUp() {
  const overlays = new FakeOverlays();
  const { providers, device } = provideUnconfirmedOrders();
  const sessionChange$ = new Subject<string>();
  TestBed.configureTestingModule({
    providers: [
      provideOverlays(overlays),
      providers,
      { provide: StorageService, useValue: { sessionChange$ } },
      { provide: RouterService, useValue: {} },
    ],
  });
  const sender = TestBed.inject(NewOrderSender);
  const user = { isOnPage: true, isSame: true };
  // The flag falls within the same `next()` that cancels the request. The sender's catch block
  // runs later, so it already sees another user and returns "left" without removing the order.
  sessionChange$.subscribe(() => (user.isSame = false));
  // Keeps no value for late subscribers: an id emitted before `send` was called would be lost, and
  // the result would never settle.
  const response = new Subject<string>();
  const send = vi.fn((_: RequestOptions) => response);
  // A change of the user also counts as leaving the page, but leaving the page alone keeps
  // `isSameUser` true, so the result can still be "placed" or "refused".
  const submit = () =>
    sender.send(
      { fingerprint: { trip: {}, people: [['林知远']] }, message: '', send },
      { isPageActive: () => user.isOnPage && user.isSame, isSameUser: () => user.isSame },
    );
  const unconfirmed = () => {
    const orders = device.get(unconfirmedOrdersKey) as SentOrder[] | undefined;
    return orders?.filter(order => order.unconfirmed).length ?? 0;
  };
  return { overlays, device, sessionChange$, user, response, send, submit, unconfirmed };
}
type Started = ReturnType<typeof setUp>;
/** `NewOrderSender` returns the result before it has removed the order. */
const nextTask = () => new Promise(done => setTimeout(done));

const failWith =
  (type: ErrorType, code: number) =>
  ({ response }: Started) =>
    response.error(new AppError(type, code, ''));

// `isCovered` tells whether the loading overlay is still open at the end. "placed" leaves 1 order
// because the sender itself never confirms it: that is up to the caller. "unsure" leaves 1 because
// the order may exist.
it.each<[string, kind: string, unconfirmed: number, isCovered: boolean, (started: Started) => void]>([
  ['the gateway places the order', 'placed', 1, true, ({ response }) => response.next('7')],
  ['the gateway returns a business error', 'refused', 0, false, failWith(ErrorType.business, 1)],
  [
    'the gateway rejects a parameter',
    'refused',
    0,
    false,
    failWith(ErrorType.system, ErrorCode.wrongParameter),
  ],
  ['the login has expired', 'left', 0, false, failWith(ErrorType.auth, 1120)],
  ['the request times out', 'unsure', 1, false, failWith(ErrorType.http, ErrorType.timeout)],
  ['the connection is lost', 'unsure', 1, false, failWith(ErrorType.http, ErrorCode.offline)],
  ['the gateway crashes', 'unsure', 1, false, failWith(ErrorType.system, ErrorCode.serverError)],
  [
    'the user leaves the form before the response comes',
    'placed',
    1,
    true,
    ({ user, response }) => {
      user.isOnPage = false;
      response.next('7');
    },
  ],
  [
    'the user leaves the form before the gateway refuses the order',
    'refused',
    0,
    false,
    started => {
      // With the page inactive, the sender closes the overlay it got for this order instead of
      // calling `dismiss` of `LoadingService`.
      started.user.isOnPage = false;
      failWith(ErrorType.business, 1)(started);
    },
  ],
])(
  'when %s, the result is "%s" and %i orders stay unconfirmed',
  async (_name, kind, count, isCovered, happen) => {
    const started = setUp();
    const result = started.submit();
    await vi.waitFor(() => expect(started.send).toHaveBeenCalledOnce());
    // The order must be stored before it is sent: the app may be closed before the response comes.
    expect(started.unconfirmed()).toBe(1);
    expect(started.overlays.top('loading')).toBeDefined();
    happen(started);
    expect(await result).toMatchObject({ kind });
    await nextTask();
    expect(started.unconfirmed()).toBe(count);
    expect(!!started.overlays.top('loading')).toBe(isCovered);
  },
);

it('an order is not sent if the user leaves the form while the order is being stored', async () => {
  const { overlays, user, device, send, submit, unconfirmed } = setUp();
  const store = device.set.bind(device);
  // The user leaves between the opening of the overlay and the `isPageActive` check. The write
  // still goes through, so the final 0 means that the order was removed again.
  vi.spyOn(device, 'set').mockImplementationOnce((key, value) => {
    user.isOnPage = false;
    return store(key, value);
  });
  expect(await submit()).toEqual({ kind: 'left' });
  expect(overlays.top('loading')).toBeUndefined();
  expect(send).not.toHaveBeenCalled();
  // Needs no `nextTask`: on this path the sender awaits the removal before it returns.
  expect(unconfirmed()).toBe(0);
});

it('a change of the user cancels the request, and the order stays unconfirmed', async () => {
  const { sessionChange$, response, send, submit, unconfirmed } = setUp();
  const result = submit();
  await vi.waitFor(() => expect(send).toHaveBeenCalledOnce());
  sessionChange$.next('identity');
  expect(response.observed).toBe(false);
  expect(await result).toEqual({ kind: 'left' });
  await nextTask();
  expect(unconfirmed()).toBe(1);
});

it('an expired login removes the order before the app signs the user out', async () => {
  const { send, submit, unconfirmed } = setUp();
  void submit();
  await vi.waitFor(() => expect(send).toHaveBeenCalledOnce());
  // The context carries the sender's `markFailed`. `response` never answers here, so the removal
  // can only come from this callback, not from the catch block.
  await send.mock.lastCall![0].context!.get(beforeExpiry)!();
  expect(unconfirmed()).toBe(0);
});

it("without the loading overlay's code no order is sent, and an earlier one stays unconfirmed", async () => {
  const { response, send, submit, unconfirmed } = setUp();
  const first = submit();
  await vi.waitFor(() => expect(send).toHaveBeenCalledOnce());
  response.error(new Error('lost'));
  await first;
  const failure = new TypeError('Failed to fetch dynamically imported module');
  // Set up only now, because the first submission needs its overlay. The overlay is requested
  // before the order is stored and outside the `try`, so the same error reaches the caller and the
  // order from the first attempt stays untouched.
  vi.spyOn(TestBed.inject(LoadingController), 'create').mockRejectedValueOnce(failure);
  await expect(submit()).rejects.toBe(failure);
  expect(send).toHaveBeenCalledOnce();
  expect(unconfirmed()).toBe(1);
});
