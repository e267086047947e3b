import { type Observable, firstValueFrom, of, throwError } from 'rxjs';
import { AppError, ErrorType } from '@app/core/http/app-error';
import { loadServiceFee } from './service-fee';

const failure = (type: ErrorType, code: number) =>
  throwError(() => new AppError(type, code, '该企业无服务费'));

it.each<[string, Observable<string | null>, number | undefined]>([
  ['20.5', of('20.5'), 20.5],
  ['nothing', of(null), 0],
  ['a business error', failure(ErrorType.business, 1), 0],
  ['code 80', failure(ErrorType.system, 80), 0],
  ['a fault of the gateway', failure(ErrorType.system, 99), undefined],
  ['a lost response', failure(ErrorType.http, 900), undefined],
])('after %s, the service fee is 0 or unknown', async (_name, answer$, fee) => {
  expect(await firstValueFrom(loadServiceFee(() => answer$)).catch(() => undefined)).toBe(fee);
});
