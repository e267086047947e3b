/*
 * Checks the price arithmetic of a stay: the total, the rows that explain it, and the choice
 * between listed and average night prices.
 */
import { feeRowsOf, nightPricesOf, totalFeeOf } from './totals';

/**
 * Makes one entry per price, with dates counting up from 2027-01-01.
 */
const nights = (...prices: (string | number)[]) =>
  prices.map((price, index) => ({ stayDate: `2027-01-0${index + 1}`, price }));

// The first row is (592.76 + 20 + 591.86 + 20) * 2 = 2449.24. The second adds 10 + 20 + 7 = 37
// cents, times 3 rooms, which gives exactly 1.11.
it.each([
  ['the service fee counts for each room and night', nights('592.76', '591.86'), 2, 20, 2449.24],
  ['cents add up without rounding errors', nights('0.1', '0.2', 0.07), 3, 0, 1.11],
  ['a stay without prices costs nothing', [], 2, 20, 0],
])('the total of a stay: %s', (_, prices, roomCount, serviceFee, total) => {
  const stay = { prices, roomCount, serviceFee };
  expect(totalFeeOf(stay)).toBe(total);
  // The rows shown to the user must add up to the total. This sum uses floating-point numbers,
  // hence `toBeCloseTo`.
  const sum = feeRowsOf(stay).reduce((all, { amount, times }) => all + Number(amount) * Number(times), 0);
  expect(sum).toBeCloseTo(total);
});

// A single price other than zero is enough to keep the list as it is, including a night at 0.
it.each([
  [
    'the one in the price list',
    { prices: nights('500', 0), averagePrice: 250 },
    ['2027-01-01 500', '2027-01-02 0'],
  ],
  [
    'the average price if there is no price list',
    { averagePrice: '250.5' },
    ['2027-01-30 250.5', '2027-01-31 250.5'],
  ],
  [
    'the average price if the price list is empty',
    { prices: [], averagePrice: 250 },
    ['2027-01-30 250', '2027-01-31 250'],
  ],
  [
    'the average price if the price list holds only zeros',
    { prices: nights(0), averagePrice: 250 },
    ['2027-01-30 250', '2027-01-31 250'],
  ],
  ['unknown if the average price is 0, too', { prices: nights(0), averagePrice: '0' }, []],
])('the price of each night is %s', (_, plan, expected) => {
  // Two nights across the end of the month: the day of check-out is not charged.
  const stay = { checkInDate: '2027-01-30', checkOutDate: '2027-02-01' };
  expect(nightPricesOf(plan, stay).map(({ stayDate, price }) => `${stayDate} ${price}`)).toEqual(expected);
});
