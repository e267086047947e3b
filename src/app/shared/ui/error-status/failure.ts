import { errorStatusOf, isBusinessError } from '@app/core/http/app-error';

/**
 * What `app-error-status` shows for an error. A business error, such as a deleted record, shows the gateway's
 * message and not a system error.
 */
export const failureOf = (error: unknown): { identity: string; message?: string } =>
  isBusinessError(error) && error.message
    ? { identity: 'empty', message: error.message }
    : { identity: errorStatusOf(error) };
