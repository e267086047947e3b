import { errorStatusOf, isBusinessError } from '@app/core/http/app-error';

/** What `app-error-status` shows for an error. What is gone, or not for this user, is no trouble of the system. */
export const failureOf = (error: unknown): { identity: string; message?: string } =>
  isBusinessError(error) && error.message
    ? { identity: 'empty', message: error.message }
    : { identity: errorStatusOf(error) };
