/*
 * Passes two failed payments to `payResultParams`: a business error must give the status
 * PAID_FAIL, but a system error no parameters at all, which `?.` turns into an undefined status.
 */
import { AppError, ErrorCode, ErrorType } from '@app/core/http/app-error';
import { payResultParams } from './pay-result-params';

it.each([
  ['a payment that the gateway has refused', ErrorType.business, 1, 'PAID_FAIL'],
  [
    'a fault of the gateway, which may have taken the money',
    ErrorType.system,
    ErrorCode.serverError,
    undefined,
  ],
])(
  'the result page says that the payment has failed only if that is certain: %s',
  (_name, type, code, status) => {
    const error = new AppError(type, code, '系统繁忙');
    expect(payResultParams('261', { kind: 'failed', error }, false)?.['status']).toBe(status);
  },
);
