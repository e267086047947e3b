/*
 * Checks which address a login link opens, given its page word, order id and corporation type, and
 * which product the word belongs to. Both functions depend only on their arguments, so the rows
 * need no setup.
 */
import { productOfPage, resolveLinkLoginTarget } from './link-login-target';

// The order id is encoded, so `../../mine?x` stays one path segment and can't lead to another
// page.
it.each([
  [undefined, 'Corporation', '1', 'tabs'],
  ['', 'Corporation', undefined, 'tabs'],
  ['FlightSearch', 'Corporation', undefined, '/tabs/tmc/flight'],
  ['HotelSearch', 'Government', undefined, '/tabs/gp-sk/hotel'],
  ['TrainOrder', 'GovernmentSK', undefined, '/tabs/gp-sk/orders'],
  ['FlightDetail', 'Corporation', '123', '/tabs/tmc/orders/flight-detail/123'],
  ['IntHotelDetail', 'SK', '9', '/tabs/tmc/orders/inthotel-detail/9'],
  ['FlightDetail', 'Corporation', '../../mine?x', '/tabs/tmc/orders/flight-detail/..%2F..%2Fmine%3Fx'],
  ['FlightDetail', undefined, undefined, 'tabs'],
  ['InsuranceDetail', 'Corporation', '7', '/tabs/tmc'],
  ['Home', 'Corporation', undefined, '/tabs/tmc'],
])('the link page %s for %s with order %s opens %s', (initPage, corpType, orderId, target) => {
  expect(resolveLinkLoginTarget(initPage, orderId, corpType)).toBe(target);
});

// The match is case-sensitive and may start inside the word: `IntHotelSearch` contains `Hotel`.
it.each([
  ['IntFlightSearch', 'Flight'],
  ['IntHotelSearch', 'Hotel'],
  ['trainSearch', undefined],
  ['CarSearch', undefined],
  [null, undefined],
])('the link page %s belongs to the product %s', (initPage, product) => {
  expect(productOfPage(initPage)).toBe(product);
});
