/*
 * Runs the refund service through whole sequences of opening, confirming and deciding, with faked
 * gateway services and overlays. `setUp` queues the fees, and each load takes the next one, so the
 * position in the list tells which step gets which fee. A plain refund uses three: on opening, on
 * the tap and after the confirmation. The tests then check which `feeKey` is sent, when a fee
 * counts as changed, and what the user sees if nothing was sent.
 */
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute, convertToParamMap } from '@angular/router';
import { type Observable, of, throwError } from 'rxjs';
import { RouterService } from '@app/core/navigation/router.service';
import { AppError, ErrorType } from '@app/core/http/app-error';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import type { TrainOperationFeeInfo, TrainRefundRequest } from '../../booking-records';
import type { TrainOrder } from '../../order-records';
import { RailLoginModalService } from '../../rail-account/rail-login-modal.service';
import { TrainFeeQueryHttpService } from '../../train-fee-query-http.service';
import { TrainOrderHttpService } from '../../train-order-http.service';
import { TrainOrderQueryHttpService } from '../../train-order-query-http.service';
import { TrainOperationService } from '../train-operation.service';
import { TrainPagesService } from '../train-pages.service';
import { TrainRefundService } from './train-refund.service';

/**
 * The id is also the name, which makes the expected `passengerIds` readable. `canBeReturned` is
 * needed because `choose` ignores a ticket without it.
 */
const ticket = (id: string) => ({ id, passengerName: id, operation: { canBeReturned: true } });

/**
 * Opens the refund page. Each time the page loads the refund fee, the gateway returns the next one of `fees`.
 */
async function setUp(fees: number[], more: object = {}) {
  // The keys are numbered in the order of loading: `key2` belongs to the second fee. Once the list
  // is used up, the fake returns null, like a gateway that sends no fee.
  const quotes = fees.map((fee, index): TrainOperationFeeInfo => ({
    fee,
    serviceFee: 5,
    feeKey: `key${index + 1}`,
  }));
  // `more` comes last, so that a test can replace the single passenger or add fields such as
  // `loginUsername`.
  const order = { id: '7', route: { ticketPrice: 100 }, passengers: [ticket('甲')], ...more } as TrainOrder;
  const overlays = new FakeOverlays();
  const applyReturn = vi.fn((_: TrainRefundRequest): Observable<unknown> => of(null));
  const applyReturnForTurnToManualBooking = vi.fn((_: TrainRefundRequest) => of(null));
  const login = vi.fn(async () => true);
  const router = {
    getRelativePath: () => '/order/7/success',
    getCurrentUrl: () => '/order/7/operation',
    navigateForward: vi.fn(),
  };
  TestBed.configureTestingModule({
    providers: [
      TrainRefundService,
      provideOverlays(overlays),
      { provide: TrainFeeQueryHttpService, useValue: { getReturnFee: () => of(quotes.shift() ?? null) } },
      { provide: TrainOrderHttpService, useValue: { applyReturn, applyReturnForTurnToManualBooking } },
      {
        provide: TrainOrderQueryHttpService,
        useValue: { getTrainOrderWithDesensitization: () => of(order) },
      },
      { provide: TrainPagesService, useValue: { orderUrlOf: async () => '/order/7' } },
      { provide: RailLoginModalService, useValue: { open: login } },
      { provide: RouterService, useValue: router },
      { provide: ActivatedRoute, useValue: { snapshot: { paramMap: convertToParamMap({ orderId: '7' }) } } },
    ],
  });
  // The order must be kept before the service is injected, because the service reads it in a field
  // initializer. `TrainOperationService` is the real one here, and the route's `orderId` matches
  // the id of the order.
  TestBed.inject(TrainOperationService).keep(order);
  const refund = TestBed.inject(TrainRefundService);
  await refund.open();
  return { refund, overlays, applyReturn, applyReturnForTurnToManualBooking, login, router };
}

// With one passenger the ticket is already chosen, and 100 - 5 - 5 gives 90. The third fee only
// serves for the comparison: the request carries `key2`, the quote shown in the confirmation.
it('the refund request contains the fee that the user confirmed', async () => {
  const { refund, applyReturn, router } = await setUp([5, 5, 5]);
  expect(refund.feeInfo()).toMatchObject({ estimateReturn: 90, isFeeChanged: false });
  await refund.confirm();
  expect([refund.isShowComfirm(), refund.feeInfo()!.isFeeChanged]).toEqual([true, false]);
  await refund.decide(true);
  expect(applyReturn.mock.lastCall![0]).toEqual({ feeKey: 'key2', orderId: '7', passengerIds: ['甲'] });
  expect(router.navigateForward).toHaveBeenCalledOnce();
});

// Opening uses up the only fee, so the tap gets null. That shows the toast and leaves the
// confirmation closed.
it('the refund button shows a message if the gateway sends no fee', async () => {
  const { refund, overlays } = await setUp([5]);
  await refund.confirm();
  await vi.waitFor(() => expect(overlays.top('toast')?.options['message']).toBe('缺少参数，请重试'));
  expect(refund.isShowComfirm()).toBe(false);
});

it('a tap before the first fee has loaded opens the confirmation', async () => {
  const { refund } = await setUp([5, 5, 5]);
  // Starts another first load without waiting for it. If `confirm` didn't wait for `opening`, its
  // own `loadFee` would find a request running, return undefined, and no confirmation would open.
  void refund.open();
  await refund.confirm();
  expect(refund.isShowComfirm()).toBe(true);
});

it('a fee that has changed after the confirmation needs another one', async () => {
  // Opening and the tap get 5, and the load after the confirmation gets 20. That differs, so the
  // new fee is shown and nothing is sent. The second round shows `key4`, compares it with the
  // equal fifth fee and sends `key4`.
  const { refund, applyReturn } = await setUp([5, 5, 20, 20, 20]);
  await refund.confirm();
  await refund.decide(true);
  expect(applyReturn).not.toHaveBeenCalled();
  expect(refund.feeInfo()).toMatchObject({ fee: 20, isFeeChanged: true });
  await refund.confirm();
  await refund.decide(true);
  expect(applyReturn.mock.lastCall![0].feeKey).toBe('key4');
});

it('a changed fee is marked, but not after the user has cancelled the confirmation', async () => {
  // The tap raises the fee from 5 to 10, which is marked. Cancelling loads nothing but makes the
  // next fee count as a first one, so the step from 10 to 20 isn't marked.
  const { refund } = await setUp([5, 10, 20]);
  await refund.confirm();
  expect(refund.feeInfo()!.isFeeChanged).toBe(true);
  await refund.decide(false);
  await refund.confirm();
  expect(refund.feeInfo()!.isFeeChanged).toBe(false);
});

it('with several tickets the user has to choose one first', async () => {
  const { refund, overlays, applyReturnForTurnToManualBooking } = await setUp([5, 5, 5], {
    passengers: [ticket('甲'), ticket('乙')],
    turnToManualBooking: true,
  });
  // Nobody is chosen yet when there are several passengers, so the estimate is a sum over no
  // tickets.
  expect(refund.feeInfo()!.estimateReturn).toBe(0);
  // This tap ends before any fee is loaded, which leaves the second and third fee for the complete
  // round below.
  await refund.confirm();
  await vi.waitFor(() => expect(overlays.top('toast')?.options['message']).toBe('请选择乘客'));
  refund.choose(refund.passengers[1]);
  await refund.confirm();
  await refund.decide(true);
  // `turnToManualBooking` in the order selects this method instead of `applyReturn`.
  expect(applyReturnForTurnToManualBooking.mock.lastCall![0].passengerIds).toEqual(['乙']);
});

it('after the login for an expired 12306 account, the user sees that the refund was not sent', async () => {
  const { refund, applyReturn, login, overlays } = await setUp([5, 5, 5], { loginUsername: '138' });
  // Code 3 is the one for which the service opens the login. A successful login doesn't repeat the
  // refund; the message asks the user to tap the button again.
  applyReturn.mockReturnValue(throwError(() => new AppError(ErrorType.business, 3, '请重新登录')));
  await refund.confirm();
  await refund.decide(true);
  expect(login).toHaveBeenCalledWith('138');
  await vi.waitFor(() =>
    expect(overlays.top('toast')?.options['message']).toBe('退票尚未提交，请再点“确认退票”'),
  );
});

it('a user who goes back after confirming sees that no refund request was sent', async () => {
  const { refund, overlays, applyReturn } = await setUp([5, 5, 5]);
  await refund.confirm();
  // Not awaited here, so that the page can go away while `decide` is still waiting for the fee.
  const decided = refund.decide(true);
  // Destroys the injector that provides the service, just as leaving the page would. `decide` then
  // skips the comparison of the fees and goes on to `apply`, which must end in an alert and not in
  // a request.
  TestBed.resetTestingModule();
  await decided;
  expect(applyReturn).not.toHaveBeenCalled();
  expect(overlays.top('alert')?.options['message']).toContain('退票申请未提交');
});
