import { type Observable, firstValueFrom, of, throwError } from 'rxjs';
import { AppError, ErrorType } from '@app/core/http/app-error';
import { asServiceFee } from './service-fee';

const failure = (type: ErrorType, code: number) =>
  throwError(() => new AppError(type, code, '该企业无服务费'));

it.each<[string, Observable<string | null>, number | undefined, number]>([
  ['20.5', of('20.5'), 20.5, 0],
  ['nothing', of(null), 0, 0],
  ['a business error', failure(ErrorType.business, 1), 0, 1],
  ['code 80', failure(ErrorType.system, 80), 0, 1],
  ['a fault of the gateway', failure(ErrorType.system, 99), undefined, 0],
  ['a lost response', failure(ErrorType.http, 900), undefined, 0],
])(
  'after %s, the service fee is 0 or unknown, and a refusal is shown',
  async (_name, answer$, fee, shown) => {
    const showRefusal = vi.fn();
    const result$ = answer$.pipe(asServiceFee(showRefusal));
    expect(await firstValueFrom(result$).catch(() => undefined)).toBe(fee);
    expect(showRefusal).toHaveBeenCalledTimes(shown);
  },
);
