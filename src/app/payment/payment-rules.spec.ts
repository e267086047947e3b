/*
 * Tests the plain functions that build payment requests, turn the outcome of a pay sheet into a
 * result, and decide whether an order is settled. They need no Angular test bed. The two sample
 * orders differ only in `bizType`, so any difference between their requests comes from that field.
 */
import { AppError, ErrorType } from '@app/core/constants';
import { payResultOf, isSettled } from './pay-result';
import { cardPrePay, paymentResultQuery, wechatPrePay } from './pre-pay';
import type { BankCardInfo } from './records';

const flight = { orderId: '261', bizType: 'Flight', price: 1180.5 } as const;
const hotel = { ...flight, bizType: 'Hotel' } as const;

it('only requests for flight orders contain a scene', () => {
  const scenes = [flight, hotel].map(order => [
    wechatPrePay(order),
    cardPrePay(order, {} as BankCardInfo, {}),
    paymentResultQuery(order, 't'),
  ]);
  expect(scenes[0].map(({ scene }) => scene)).toEqual(Array(3).fill('FlightOrderPayment'));
  // `in` checks that the key itself is missing; a key with the value undefined would fail here.
  expect(scenes[1].some(request => 'scene' in request)).toBe(false);
});

it('the result of a payment for a flight abroad is requested like that of a domestic flight', () => {
  const abroad = { ...flight, bizType: 'IntFlight' } as const;
  // Only the query maps IntFlight to Flight. The request that starts the payment keeps IntFlight,
  // as the next line checks.
  expect(paymentResultQuery(abroad, 't')).toEqual(paymentResultQuery(flight, 't'));
  expect(wechatPrePay(abroad)).toMatchObject({ bizType: 'IntFlight' });
});

it('payments in the app and in the WeChat browser use different WeChat app ids', () => {
  // The mere presence of the second argument selects the WeChat browser: an empty id still gives
  // JSAPI, so the function can't test the id for truthiness.
  const [app, page] = [wechatPrePay(hotel), wechatPrePay(hotel, '')];
  expect([app.tradeType, page.tradeType]).toEqual(['NATIVE', 'JSAPI']);
  expect(app.appId).not.toBe(page.appId);
  expect('openId' in app).toBe(false);
  expect(page.openId).toBe('');
});

it('typed data overwrite the data of a new card', () => {
  const card: BankCardInfo = { cardNo: '6225', bankCode: 'CMB', cardType: 'CreditCard', mobile: '1' };
  // The typed mobile '2' replaces '1' from the card, and the date 2031-04-01 becomes month and
  // short year, '0431'. Fields that aren't listed here are not compared.
  expect(cardPrePay(hotel, card, { mobile: '2' }, '2031-04-01')).toMatchObject({
    ...{ cardNo: '6225', mobile: '2', expiredDate: '0431', bank: 'CMB', payAmount: 1180.5 },
    ...{ tradeType: 'NATIVE', paymentChannelTab: 'Bill99' },
  });
});

it('the result of a pay sheet depends on its payment mode', () => {
  const paid = { success: true, status: 'PAID_SUCCESS', transactionId: 't' } as const;
  const error = new AppError(ErrorType.business, 1, '授信不足');
  expect(payResultOf('Personally')).toEqual({ kind: 'left' });
  expect(payResultOf('Personally', paid)).toEqual({ kind: 'personal', ...paid });
  // An earlier payment that turns out to have succeeded yields `settled`, with nothing but its
  // transaction id.
  expect(payResultOf('Personally', { ...paid, isEarlierPayment: true })).toEqual({
    kind: 'settled',
    transactionId: 't',
  });
  expect(payResultOf('CorpCredit', paid)).toEqual({ kind: 'credit' });
  expect(payResultOf('CorpCredit', { success: false, status: 'PAID_FAIL', error })).toEqual({
    kind: 'failed',
    error,
  });
});

// Paid is settled whatever `canBePaid` says. PreBilled and Billed are settled unless `canBePaid`
// is true, so undefined counts like false. UnPaid or a missing status isn't settled, even if the
// order can't be paid.
it.each([
  ['Paid', true, true],
  ['Paid', false, true],
  ['PreBilled', true, false],
  ['PreBilled', false, true],
  ['Billed', true, false],
  ['Billed', undefined, true],
  ['UnPaid', false, false],
  [undefined, false, false],
])(
  'an order with the payment status %s and `canBePaid` %s is settled: %s',
  (paymentStatus, canBePaid, expected) => expect(isSettled({ paymentStatus, canBePaid })).toBe(expected),
);
