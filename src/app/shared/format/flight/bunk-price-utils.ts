import { finalize } from 'rxjs';
import { isBusinessError } from '@app/core/http/app-error';
import type { Logger } from '@app/core/logging/logger';
import type { BunkInfo, FlightBunkRequest } from '@app/flight/shared/flight-records';
import type { FlightSearchHttpService } from '@app/flight/search/flight-search-http.service';

/** The gateway's error codes for a cabin whose price or availability has changed. */
const priceChangedCodes: readonly unknown[] = [1, 2, 3];

export const BunkPriceUtils = {
  /**
   * Checks whether a cabin still has the price shown to the user. After an error, calls `onError` and then
   * throws, so that the global error handler gets the error, too.
   */
  validateBunkPrice(
    params: FlightBunkRequest,
    http: Pick<FlightSearchHttpService, 'searchBunkDetail'>,
    logger: Pick<Logger, 'warn'>,
    onSuccess: (detail: BunkInfo) => void,
    /**
     * `isRefused` is true if the gateway refused the request: the page must then show `message`. For other
     * errors, the HTTP interceptors have already shown a message.
     */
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
