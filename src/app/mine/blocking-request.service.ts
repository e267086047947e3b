import { Injectable, inject } from '@angular/core';
import { Observable, firstValueFrom, retry, throwError, timeout } from 'rxjs';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { LoadingService } from '@app/core/feedback/loading.service';
import type { RequestOptions } from '@app/core/http/api-http-client';
import {
  AppError,
  ErrorCode,
  ErrorType,
  isBusinessError,
  lostConnection,
  mayHaveSucceeded,
} from '@app/core/http/app-error';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { onUserChange } from '@app/core/session/user-state';

interface BlockingRequestOptions<Answer> {
  /** By which it is remembered for as long as nobody knows whether it has worked; else by its message. */
  name?: string;
  /**
   * Asked when no answer came, though the request may have done its work, and again before the next try: yields the
   * answer that it must have had, or nothing when it did not work. Takes the options, too: the failure is told already.
   */
  verifyOutcome?: (options: RequestOptions) => Observable<Answer | undefined>;
  /** Told while nobody knows whether the request has worked. */
  unknownOutcomeText?: string;
  /** Closes the cover early; 0 leaves it until the end. */
  limitMs?: number;
}

/** The user has waited for the request already. */
const verifyOutcomeLimit = 10_000;

/** Sends what the user has asked for: behind a cover, one at a time, and a failure is told in one alert. */
@Injectable({ providedIn: 'root' })
export class BlockingRequest {
  private readonly loading = inject(LoadingService);
  private readonly alert = inject(AlertService);
  private readonly logger = getLogger('BlockingRequest');
  private isBusy = false;
  /** Requests by their names whose answer was lost. */
  private readonly unsure = new Set<string>();

  constructor() {
    onUserChange(() => this.unsure.clear(), 'account');
  }

  /** Yields nothing when the request failed, or when another still runs. The options belong into the request. */
  async send<Answer>(
    message: string,
    request: (options: RequestOptions) => Observable<Answer>,
    {
      name = message,
      verifyOutcome,
      unknownOutcomeText,
      limitMs = 60_000,
    }: BlockingRequestOptions<Answer> = {},
  ): Promise<{ answer: Answer } | undefined> {
    if (this.isBusy) return undefined;
    this.isBusy = true;
    const wasUnsure = this.unsure.has(name);
    let isSent = false;
    try {
      await this.loading.show({ message, duration: limitMs });
      const found = wasUnsure && verifyOutcome ? await this.ask(verifyOutcome) : undefined;
      isSent = found === undefined;
      const answer = isSent ? await firstValueFrom(request(skipErrorPopup())) : found!;
      this.unsure.delete(name);
      return { answer };
    } catch (error) {
      this.logger.debug(message, error);
      const isLost = mayHaveSucceeded(error);
      if (isLost) this.unsure.add(name);
      const found =
        isSent && isLost && verifyOutcome ? await this.ask(verifyOutcome).catch(() => undefined) : undefined;
      if (found !== undefined) {
        this.unsure.delete(name);
        return { answer: found };
      }
      // What else can go wrong has a window of its own.
      if (!(error instanceof AppError) || !(isBusinessError(error) || isLost)) return undefined;
      if (!unknownOutcomeText || !(isLost || wasUnsure)) void error.presentAlert();
      else void this.alert.showMessageAlert(`${escapeHtml(error.message)}<br>${unknownOutcomeText}`);
      return undefined;
    } finally {
      this.isBusy = false;
      await this.loading.dismiss();
    }
  }

  /** Fails while the gateway can't be asked. */
  private ask<Answer>(verifyOutcome: (options: RequestOptions) => Observable<Answer>): Promise<Answer> {
    const silence = () => new AppError(ErrorType.timeout, ErrorCode.timeout, lostConnection);
    return firstValueFrom(
      verifyOutcome(skipErrorPopup()).pipe(
        // The line that lost the answer is often back a moment later.
        retry({ count: 2, delay: 2000 }),
        timeout({ first: verifyOutcomeLimit, with: () => throwError(silence) }),
      ),
    );
  }
}
