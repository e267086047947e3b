/*
 * These tests drive the sender through a `send` helper whose order is open and has no fee unless a
 * test replaces a response. A send loads the order, puts it to the two checks and calls `request`
 * when both pass. The cases differ in the step that stops it, which decides the `kind` of the
 * result or lets an error through.
 */
import { TestBed } from '@angular/core/testing';
import { type Observable, Subject, of, throwError } from 'rxjs';
import { AppError, ErrorCode, ErrorType } from '@app/core/http/app-error';
import { StorageService } from '@app/core/session/storage.service';
import { OrderRequestSender } from './order-request-sender';

const lost = throwError(() => new AppError(ErrorType.http, ErrorCode.offline, ''));

function setUp() {
  const sessionChange$ = new Subject<string>();
  TestBed.configureTestingModule({
    providers: [{ provide: StorageService, useValue: { sessionChange$ } }],
  });
  const requests = TestBed.inject(OrderRequestSender);
  const request = vi.fn((_: object): Observable<string> => of('ok'));
  const loadOrder = vi.fn((): Observable<{ isOpen?: boolean; fee?: number }> => of({ isOpen: true }));
  const send = (orderId = '1') =>
    requests.send({
      orderId,
      loadOrder,
      isStillPossible: ({ isOpen }) => !!isOpen,
      isAgreed: ({ fee }) => !fee,
      request,
    });
  return { send, request, loadOrder, sessionChange$ };
}

it('only one request for an order is sent at a time', async () => {
  const { send, request, sessionChange$ } = setUp();
  const answer = new Subject<string>();
  request.mockReturnValue(answer);
  const first = send();
  // `send` notes the id before its first `await`, so a call made right after it already finds the
  // order taken.
  expect(await send()).toEqual({ kind: 'running' });
  request.mockReturnValue(of('ok'));
  expect(await send('2')).toMatchObject({ kind: 'answered' });
  answer.next('ok');
  expect(await first).toEqual({ kind: 'answered', answer: 'ok' });
  request.mockReturnValue(answer);
  void send();
  // A user change swaps in an empty set of ids. The send just started still holds '1' in the old
  // set, which no longer blocks anyone.
  sessionChange$.next('identity');
  request.mockReturnValue(of('ok'));
  expect(await send()).toMatchObject({ kind: 'answered' });
});

it.each([
  ['overtaken', of({})],
  ['changed', of({ isOpen: true, fee: 5 })],
  ['notLoaded', lost],
])('no request is sent if the order, loaded first, is %s', async (kind, order$) => {
  const { send, request, loadOrder } = setUp();
  loadOrder.mockReturnValueOnce(order$ as Observable<object>);
  expect(await send()).toMatchObject({ kind });
  expect(request).not.toHaveBeenCalled();
  // The replaced order served one load. This send gets the default again, and isn't "running"
  // because `finally` released the id.
  expect(await send()).toMatchObject({ kind: 'answered' });
});

it.each([
  ['a business error', ErrorType.business, 7],
  ['code 80', ErrorType.system, ErrorCode.businessError],
])('%s is thrown, also if it comes for the order', async (_name, type, code) => {
  const { send, request, loadOrder } = setUp();
  const refused = throwError(() => new AppError(type, code, '不可退'));
  loadOrder.mockReturnValueOnce(refused);
  await expect(send()).rejects.toThrow('不可退');
  expect(request).not.toHaveBeenCalled();
  // The order loads normally this time, so the refusal comes from the request itself.
  request.mockReturnValueOnce(refused);
  await expect(send()).rejects.toThrow('不可退');
});

it('a lost response gives "unsure"', async () => {
  const { send, request } = setUp();
  request.mockReturnValueOnce(lost);
  expect(await send()).toEqual({ kind: 'unsure' });
});
