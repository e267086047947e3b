/*
 * Checks the price arithmetic of the booking form with plain offers, without Angular. The cases
 * cover totals, fee rows, price rises and incomplete gateway responses.
 */
import type { IntFlightOffer } from '../../search-records';
import {
  buildFeeDetails,
  priceIn,
  priceOfOne,
  riseOf,
  serviceFeeOfOne,
  totalOf,
  withPrice,
} from './fill-order-rules';

/**
 * Fills only the fields that the price functions read; the segments are empty because only their
 * number counts.
 */
const offer = (ticketFee: number, taxFee: number, flights: number) =>
  ({
    price: { adultPrice: { ticketFee, taxFee } },
    route: { segments: Array(flights).fill({}) },
  }) as IntFlightOffer;

it.each([
  ['one flight', [offer(300, 50, 1)], 1, 370],
  ['one flight for two passengers', [offer(300, 50, 1)], 2, 740],
  [
    'a round trip with three flights for three passengers',
    [offer(300, 50, 2), offer(200.1, 20.2, 1)],
    3,
    1890.9,
  ],
])('the total of %s', (_, offers, count, total) => {
  // In the third case, 3 flights cost 60 in fees, so one passenger pays 500.1 + 70.2 + 60 = 630.3,
  // and three pay 1890.9.
  const serviceFee = serviceFeeOfOne(20, offers);
  const price = priceOfOne(offers);
  expect(totalOf(price, serviceFee, count)).toBe(total);
  const rows = buildFeeDetails(price.ticketFee, price.taxFee, serviceFee, count).list.flatMap(
    ({ items }) => items,
  );
  // The rows are added up as floating-point numbers, so the sum may differ from the total in the
  // last digits.
  expect(rows.reduce((sum, row) => sum + row.price * row.count, 0)).toBeCloseTo(total);
});

it('a new price for the whole journey is shown with the first trip only', () => {
  const offers = [offer(300, 50, 1), offer(200, 20, 1)];
  const dearer = { ticketFee: 562, taxFee: 70 };
  expect(riseOf(dearer, priceOfOne(offers))).toBe(62);
  expect(withPrice(offers, dearer).map(({ price }) => price?.adultPrice)).toEqual([dearer, undefined]);
});

// A missing or zero tax keeps the shown 50, whereas a missing or zero fare makes the whole price
// unknown.
it.each([
  [
    { ticketFee: 320, taxFee: 60 },
    { ticketFee: 320, taxFee: 60 },
  ],
  [{ ticketFee: 320 }, { ticketFee: 320, taxFee: 50 }],
  [
    { ticketFee: 320, taxFee: 0 },
    { ticketFee: 320, taxFee: 50 },
  ],
  [{ ticketFee: 0, taxFee: 60 }, undefined],
  [undefined, undefined],
])(
  'after a fare of 300 yuan with 50 yuan of tax, the response %j gives the price %j',
  (adultPrice, price) => {
    expect(priceIn({ adultPrice }, { ticketFee: 300, taxFee: 50 })).toEqual(price);
  },
);
