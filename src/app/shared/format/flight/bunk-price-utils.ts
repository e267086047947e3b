import { finalize } from 'rxjs';
import { isBusinessError } from '@app/core/http/app-error';
import type { Logger } from '@app/core/logging/logger';
import type { BunkInfo, FlightBunkRequest } from '@app/flight/shared/flight-records';
import type { FlightSearchHttpService } from '@app/flight/search/flight-search-http.service';

/** Business codes of the gateway for a cabin whose price has changed. */
const priceChangedCodes: readonly unknown[] = [1, 2, 3];

export const BunkPriceUtils = {
  /** After `onError` the error also reaches the app's global error handler. */
  validateBunkPrice(
    params: FlightBunkRequest,
    http: Pick<FlightSearchHttpService, 'searchBunkDetail'>,
    logger: Pick<Logger, 'warn'>,
    onSuccess: (detail: BunkInfo) => void,
    /** The HTTP interceptors show all errors but business errors, for which `isRefused` is true. */
    onError: (message: string, priceChanged: boolean, isRefused: boolean) => void,
    onFinal: () => void,
  ): void {
    http
      .searchBunkDetail(params)
      .pipe(finalize(onFinal))
      .subscribe({
        next: onSuccess,
        error: error => {
          logger.warn('validateBunkPrice', error);
          const isRefused = isBusinessError(error);
          onError(error?.message ?? '', isRefused && priceChangedCodes.includes(error.code), isRefused);
          throw error;
        },
      });
  },
};
