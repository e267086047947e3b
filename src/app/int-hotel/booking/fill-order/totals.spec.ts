import { feeRowsOf, totalFeeOf } from './totals';

const nights = (...prices: (string | number)[]) =>
  prices.map((price, index) => ({ stayDate: `2027-01-0${index + 1}`, price }));

it.each([
  ['one night on business', nights('592.76'), 1, 20, 612.76],
  ['the fee counts for each room and night', nights('592.76', '591.86'), 2, 20, 2449.24],
  ['a private trip', nights('592.76', '591.86'), 2, 0, 2369.24],
  ['cents add up', nights('0.1', '0.2', 0.07), 3, 0, 1.11],
  ['no prices', [], 2, 20, 0],
])('total: %s', (_, prices, roomCount, serviceFee, total) => {
  const stay = { prices, roomCount, serviceFee };
  expect(totalFeeOf(stay)).toBe(total);
  const sum = feeRowsOf(stay).reduce((all, { amount, times }) => all + Number(amount) * Number(times), 0);
  expect(sum).toBeCloseTo(total);
});
