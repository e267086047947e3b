/*
 * These tests show when a send for an order asks `isStillPossible` first. The service keeps a
 * state for an order id: "running" blocks a second send, and "ended" makes the next one ask before
 * it calls `request`. The question is answered with false by default, so a send that asks ends as
 * "overtaken" unless a test says otherwise.
 */
import { TestBed } from '@angular/core/testing';
import { type Observable, Subject, of, throwError } from 'rxjs';
import { AppError, ErrorCode, ErrorType } from '@app/core/http/app-error';
import { StorageService } from '@app/core/session/storage.service';
import { OrderRequests } from './order-requests';

const lost = throwError(() => new AppError(ErrorType.http, ErrorCode.offline, ''));
const refused = throwError(() => new AppError(ErrorType.business, 7, '不可退'));

function setUp() {
  const sessionChange$ = new Subject<string>();
  TestBed.configureTestingModule({
    providers: [{ provide: StorageService, useValue: { sessionChange$ } }],
  });
  const requests = TestBed.inject(OrderRequests);
  const request = vi.fn((): Observable<string> => of('ok'));
  const isStillPossible = vi.fn((): Observable<boolean> => of(false));
  const send = (id = '1') => requests.send(id, request, isStillPossible);
  return { send, request, isStillPossible, sessionChange$ };
}

it('sends one request at a time for an order', async () => {
  const { send, request } = setUp();
  const answer = new Subject<string>();
  request.mockReturnValueOnce(answer);
  const first = send();
  // With no earlier request, `send` calls `request` at once, so the first call has already used up
  // the pending answer. The send for '2' gets the default 'ok'.
  expect(await send()).toEqual({ how: 'running' });
  expect(await send('2')).toMatchObject({ how: 'answered' });
  answer.next('ok');
  expect(await first).toEqual({ how: 'answered', answer: 'ok' });
});

it.each([
  ['taken', of('ok')],
  ['perhaps taken', lost],
])('looks at the order first after an earlier request was %s', async (_, earlier) => {
  const { send, request, isStillPossible, sessionChange$ } = setUp();
  request.mockReturnValueOnce(earlier);
  await send();
  expect(isStillPossible).not.toHaveBeenCalled();
  expect(await send()).toEqual({ how: 'overtaken' });
  // An error while asking counts as a "no": nothing is sent, and the state stays "ended", so the
  // next send asks again.
  isStillPossible.mockReturnValueOnce(lost as Observable<never>);
  expect(await send()).toEqual({ how: 'overtaken' });
  expect(request).toHaveBeenCalledOnce();
  isStillPossible.mockReturnValueOnce(of(true));
  expect(await send()).toMatchObject({ how: 'answered' });
  // The user change empties the map. The next send finds no earlier request and asks nothing, so
  // the count stays at three: false, lost, true.
  sessionChange$.next('identity');
  expect(await send()).toMatchObject({ how: 'answered' });
  expect(isStillPossible).toHaveBeenCalledTimes(3);
});

it('hands a refusal on and asks no question after it', async () => {
  const { send, request, isStillPossible } = setUp();
  request.mockReturnValueOnce(refused);
  await expect(send()).rejects.toThrow('不可退');
  // A refusal restores the state from before the send. Here there was none, so the id is removed
  // and this send goes straight out.
  expect(await send()).toMatchObject({ how: 'answered' });
  expect(isStillPossible).not.toHaveBeenCalled();
});
