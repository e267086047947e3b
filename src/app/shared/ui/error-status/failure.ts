import { errorStatusOf, isRefusal } from '@app/core/http/app-error';

/**
 * Returns what `app-error-status` shows for a failed request. If the gateway has refused it, for example because
 * the order was deleted, this is the gateway's message.
 */
export const failureOf = (error: unknown): { identity: string; message?: string } =>
  isRefusal(error) && error.message
    ? { identity: 'empty', message: error.message }
    : { identity: errorStatusOf(error) };
