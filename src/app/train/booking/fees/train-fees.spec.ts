/*
 * Checks the fee calculations for booking and changing train tickets, with amounts whose sums are
 * prone to rounding errors.
 */
import type { TrainInsuranceProduct, TrainOperationFeeInfo } from '../../booking-records';
import { bookingFeeRows, countEstimateFee, countTotalFee } from './train-fees';

// First row: 150 - 100 - 10 - 5 = 35 back for each passenger, so 70 for two. Second row: the new
// ticket is cheaper by 10, but the fees are 20, so the user pays 10. Third row: the new ticket
// costs more, so the fee of 5 is left out: 30 + 10 = 40.
it.each([
  [150, 100, 5, 10, 2, [50, true, 70, '预计退还金额']],
  [150, 140, 10, 10, 1, [10, false, 10, '应付金额']],
  [100, 130, 5, 10, 1, [30, false, 40, '应付金额']],
  [100.1, 100.1, 5, 0, 3, [0, false, 0, '应付金额']],
  [74.5, 54.3, 0.1, 0.1, 3, [20.2, true, 60, '预计退还金额']],
])(
  'changing a ticket of %d to one of %d, with fees %d and %d for %d passengers',
  (held, now, fee, serviceFee, count, expected) => {
    const { delta, isHighToLow, estimateReturn, moneyDesc } = countEstimateFee(
      { fee, serviceFee },
      held,
      now,
      count,
    );
    expect([delta, isHighToLow, estimateReturn, moneyDesc]).toEqual(expected);
  },
);

it('the total is the sum for all passengers', () => {
  expect(countTotalFee(100, 10, 23, 3)).toBe(399);
  // Plain floating-point arithmetic would give 0.9000000000000001, and `toBe` would fail.
  expect(countTotalFee(0.1, 0.2, 0, 3)).toBe(0.9);
});

it('a change without fees costs only the price difference', () => {
  const info = {} as TrainOperationFeeInfo;
  expect(countEstimateFee(info, 150, 100, 2)).toMatchObject({ fee: 0, serviceFee: 0, estimateReturn: 100 });
});

it('the list of fees shows a free insurance with the price 0', () => {
  const free = [{ code: 'A' }, { code: 'B', price: '' }] as TrainInsuranceProduct[];
  // The last two entries are the insurances. Product A has no price: without the default of 0, its
  // fee would be NaN.
  expect(bookingFeeRows(100, 10, free, 2).map(({ fee }) => fee)).toEqual([100, 10, 0, 0]);
});
