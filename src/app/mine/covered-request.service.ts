import { Injectable, inject } from '@angular/core';
import { Observable, firstValueFrom, timeout } from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import type { RequestOptions } from '@app/core/http/api-http-client';
import { AppError, isRefusal, mayHaveHappened } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { withOwnWords } from '@app/core/http/told-by-caller';

interface CoveredRequestOptions<Answer> {
  /**
   * Asked when no answer came, though the request may have done its work: yields the answer that it must have had,
   * or nothing when it did not work. Takes the options, too: the failure is told already.
   */
  findOut?: (options: RequestOptions) => Observable<Answer | undefined>;
  /** Closes the cover early; 0 leaves it until the end. */
  limitMs?: number;
}

/** The user has waited for the request already. */
const findOutLimit = 10_000;

/** Sends what the user has asked for: behind a cover, one at a time, and a failure is told in one alert. */
@Injectable({ providedIn: 'root' })
export class CoveredRequest {
  private readonly loading = inject(LoadingService);
  private readonly logger = getLogger('CoveredRequest');
  private isBusy = false;

  /** Yields nothing when the request failed, or when another still runs. The options belong into the request. */
  async send<Answer>(
    message: string,
    request: (options: RequestOptions) => Observable<Answer>,
    { findOut, limitMs = 60_000 }: CoveredRequestOptions<Answer> = {},
  ): Promise<{ answer: Answer } | undefined> {
    if (this.isBusy) return undefined;
    this.isBusy = true;
    try {
      await this.loading.show({ message, duration: limitMs });
      return { answer: await firstValueFrom(request(withOwnWords())) };
    } catch (error) {
      const found = findOut && mayHaveHappened(error) ? await this.ask(findOut) : undefined;
      if (found !== undefined) return { answer: found };
      this.logger.debug(message, error);
      // What else can go wrong has a window of its own.
      if (error instanceof AppError && (isRefusal(error) || mayHaveHappened(error)))
        void error.presentAlert();
      return undefined;
    } finally {
      this.isBusy = false;
      await this.loading.dismiss();
    }
  }

  private ask<Answer>(findOut: (options: RequestOptions) => Observable<Answer>): Promise<Answer | undefined> {
    return firstValueFrom(findOut(withOwnWords()).pipe(timeout(findOutLimit))).catch(() => undefined);
  }
}
