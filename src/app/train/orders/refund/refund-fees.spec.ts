/*
 * Checks the estimate of a refund: fees are deducted per ticket, a valid insurance is added, and
 * the sum covers all chosen tickets.
 */
import type { TrainOperationFeeInfo } from '../../booking-records';
import type { TrainOrder, TrainOrderPassenger } from '../../order-records';
import { withEstimate } from './refund-fees';

/**
 * The price is negative on purpose. The expected `delta` of 100 per ticket shows that only its
 * absolute value counts.
 */
const order = { route: { ticketPrice: -100 } } as TrainOrder;
const ticket = (insuranceStatus?: string): TrainOrderPassenger => ({
  passengerName: '甲',
  insurances: insuranceStatus ? [{ insuranceProductCode: 'A', insuranceStatus, unitPrice: 20 }] : undefined,
});

// In the first row, 100 - 5 - 10 + 20 gives 105. In the third, the fees of 105 exceed the price,
// so the ticket counts as 0 and only the insurance of 20 is left. Two tickets give 2 × 95 + 20 =
// 210.
it.each([
  [5, 10, [ticket('Purchased')], 105, 100, 20],
  [5, 10, [ticket('Cancelled')], 85, 100, undefined],
  [95, 10, [ticket('Purchased')], 20, 100, 20],
  [0.1, 0.2, [ticket()], 99.7, 100, undefined],
  [5, 0, [ticket(), ticket('Purchased')], 210, 200, 20],
  [5, 10, [], 0, 0, undefined],
])(
  'with fees %d and %d, the refund of %j pays back %d',
  (fee, serviceFee, chosen, estimateReturn, delta, insuranceFee) => {
    expect(withEstimate({ fee, serviceFee }, order, chosen)).toMatchObject({
      estimateReturn,
      delta,
      insuranceFee,
    });
  },
);

// An empty quote must yield fees of 0, not undefined.
it('a refund without fees pays back the full price', () => {
  const quote = {} as TrainOperationFeeInfo;
  expect(withEstimate(quote, order, [ticket()])).toMatchObject({
    fee: 0,
    serviceFee: 0,
    estimateReturn: 100,
  });
});
