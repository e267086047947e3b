/*
 * The section to scroll to follows the layout of the form: with errors in `rules`, `delivery` and
 * `contact`, it is `contact`.
 */
import { type Missing, fillOrderErrors } from './fill-order-errors';

it.each<[Missing, string | undefined]>([
  [{}, undefined],
  [{ rules: true, delivery: true, contact: true }, 'contact'],
  [{ rules: true, invoice: true }, 'voucher'],
  [{ reasons: true, customField: true, adult: true }, 'people'],
])('finds the topmost section with an error in %o', (missing, invalidSection) => {
  expect(fillOrderErrors.firstOf(missing)).toBe(invalidSection);
});
