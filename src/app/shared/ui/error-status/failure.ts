import { errorStatusOf, isBusinessError } from '@app/core/http/app-error';

/**
 * Returns what `app-error-status` shows for a failed request. For business errors, such as a deleted order,
 * this is the gateway's message.
 */
export const failureOf = (error: unknown): { identity: string; message?: string } =>
  isBusinessError(error) && error.message
    ? { identity: 'empty', message: error.message }
    : { identity: errorStatusOf(error) };
