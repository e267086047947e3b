import { finalize } from 'rxjs';
import { isBusinessError } from '@app/core/http/app-error';
import type { Logger } from '@app/core/logging/logger';
import type { BunkInfo, FlightBunkRequest } from '@app/flight/shared/flight-records';
import type { FlightSearchHttpService } from '@app/flight/search/flight-search-http.service';

/** Business codes of the gateway for a cabin that now costs something else. */
const priceChangedCodes: readonly unknown[] = [1, 2, 3];

export const BunkPriceUtils = {
  /** A failure goes on to the app's error handler after the caller has heard of it. */
  validateBunkPrice(
    params: FlightBunkRequest,
    http: Pick<FlightSearchHttpService, 'searchBunkDetail'>,
    logger: Pick<Logger, 'warn'>,
    onSuccess: (detail: BunkInfo) => void,
    /** The HTTP chain has told the user of every failure that is no refusal. */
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
