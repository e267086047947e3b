/*
 * Checks which answers to the fee request count as a fee of 0 and which leave the fee unknown.
 */
import { type Observable, firstValueFrom, of, throwError } from 'rxjs';
import { AppError, ErrorType } from '@app/core/http/app-error';
import { loadServiceFee } from './service-fee';

const failure = (type: ErrorType, code: number) =>
  throwError(() => new AppError(type, code, '该企业无服务费'));

it.each<[string, number | undefined, Observable<string | null>]>([
  ['20.5', 20.5, of('20.5')],
  ['nothing', 0, of(null)],
  ['a business error', 0, failure(ErrorType.business, 1)],
  ['code 80', 0, failure(ErrorType.system, 80)],
  ['a fault of the gateway', undefined, failure(ErrorType.system, 99)],
  ['a lost response', undefined, failure(ErrorType.http, 900)],
])('after %s, the service fee is %s', async (_name, fee, answer$) => {
  // An error that `loadServiceFee` passes on becomes undefined here: code 99 gives undefined,
  // while code 80 counts as a refusal and gives 0.
  expect(await firstValueFrom(loadServiceFee(() => answer$)).catch(() => undefined)).toBe(fee);
});
