/*
 * Runs one table of error codes through both lookups, since the same code can give different keys:
 * a server crash falls back in the first and is 'system_error' in the second.
 */
import { AppError, ErrorCode, ErrorType } from '@app/core/http/app-error';
import { ErrorStateUtils, ErrorStatusUtils } from './error-status-utils';

it.each([
  [ErrorCode.offline, 'net_error', 'network'],
  [ErrorCode.databaseError, 'system_error', ''],
  [ErrorCode.unknown, 'system_error', ''],
  [ErrorCode.serverCrash, 'empty', 'system_error'],
  [ErrorCode.notFound, 'empty', 'searchNoData'],
  [ErrorCode.empty, 'empty', ''],
])('turns code %s into the placeholders "%s" and "%s"', (code, status, state) => {
  // The explicit fallback 'empty' marks codes without their own key.
  expect(ErrorStatusUtils.getErrorStatusByCode(code, 'empty')).toBe(status);
  const error = new AppError(ErrorType.http, code, '');
  const callback = vi.fn();
  ErrorStateUtils.handleError(error, { warn: vi.fn() }, 'load', callback);
  expect(callback).toHaveBeenCalledExactlyOnceWith(error, state);
});
