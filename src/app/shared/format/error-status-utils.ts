/*
 * Turns the code of a failed request into the key of a placeholder. The two exported objects use
 * separate tables with different keys: `offline` gives 'net_error' in one and 'network' in the
 * other. So a key from one can't stand in for a key from the other.
 */
import { ErrorCode } from '@app/core/http/app-error';
import type { Logger } from '@app/core/logging/logger';

export const ErrorStatusUtils = {
  /** Returns the key of the message that a page shows after a failed request. */
  getErrorStatusByCode(code: number | null | undefined, fallback = 'searchNoData'): string {
    switch (code) {
      case ErrorCode.offline:
        return 'net_error';
      case ErrorCode.databaseError:
      case ErrorCode.unknown:
        return 'system_error';
      default:
        return fallback;
    }
  },
};

function getStateKey(code: number | undefined): string {
  switch (code) {
    case ErrorCode.offline:
      return 'network';
    case ErrorCode.notFound:
      return 'searchNoData';
    case ErrorCode.serverCrash:
    case ErrorCode.serverError:
    case ErrorCode.serverNoResponse:
      return 'system_error';
    default:
      return '';
  }
}

export const ErrorStateUtils = {
  handleError<Failure>(
    error: Failure,
    logger: Pick<Logger, 'warn'>,
    methodName: string,
    callback?: (error: Failure, errorStatus: string) => void,
  ): string {
    logger.warn(methodName, error);
    // Null, or an error without a code, reaches the default branch and gives ''.
    const errorStatus = getStateKey((error as { code?: number } | null)?.code);
    callback?.(error, errorStatus);
    return errorStatus;
  },
};
