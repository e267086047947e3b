import { Injectable, inject } from '@angular/core';
import { Observable, firstValueFrom, retry, throwError, timeout } from 'rxjs';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { LoadingService } from '@app/core/feedback/loading.service';
import type { RequestOptions } from '@app/core/http/api-http-client';
import { AppError, ErrorCode, ErrorType, failureKindOf, lostConnection } from '@app/core/http/app-error';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { onUserChange } from '@app/core/session/user-state';

interface BlockingRequestOptions<Answer> {
  /**
   * Key of this request, by default the text of the overlay. After a lost response, the next `send` with the
   * same key first calls `verifyOutcome`, and sends nothing if the earlier request has succeeded.
   */
  name?: string;
  /**
   * Called if the response was lost. Checks whether the request has succeeded. If so, emits a value that
   * replaces the lost response, otherwise `undefined`. Must pass `options` on to the HTTP request, so that
   * the user doesn't see a second error message.
   */
  verifyOutcome?: (options: RequestOptions) => Observable<Answer | undefined>;
  /** The text that the user sees while it is unknown whether the request has succeeded. */
  unknownOutcomeText?: string;
}

/**
 * How long `verifyOutcome` may take, in milliseconds. Short, since the user has already waited for the
 * request itself. But Chromium needs 10 s to replace a dead connection.
 */
const verifyOutcomeLimit = 15_000;

/**
 * Sends a request under a loading overlay that blocks the page. Only one such request runs at a time. If it
 * fails, the user sees one alert, not a second one from the HTTP interceptors.
 */
@Injectable({ providedIn: 'root' })
export class BlockingRequest {
  private readonly loading = inject(LoadingService);
  private readonly alert = inject(AlertService);
  private readonly logger = getLogger('BlockingRequest');
  private isBusy = false;
  /** The names of requests whose response was lost. */
  private readonly unsure = new Set<string>();

  constructor() {
    onUserChange(() => this.unsure.clear(), 'account');
  }

  /**
   * Sends a request and returns its response, or `undefined` if it has failed or another request is running.
   * `request` must pass its options on to the HTTP request. Otherwise the HTTP interceptors show a lost
   * response, too, and the user sees two messages.
   */
  async send<Answer>(
    message: string,
    request: (options: RequestOptions) => Observable<Answer>,
    { name = message, verifyOutcome, unknownOutcomeText }: BlockingRequestOptions<Answer> = {},
  ): Promise<{ answer: Answer } | undefined> {
    if (this.isBusy) return undefined;
    this.isBusy = true;
    const wasUnsure = this.unsure.has(name);
    let isSent = false;
    try {
      await this.loading.show({ message });
      const found = wasUnsure && verifyOutcome ? await this.checkOutcome(verifyOutcome) : undefined;
      isSent = found === undefined;
      const answer = isSent ? await firstValueFrom(request(skipErrorPopup('all'))) : found!;
      this.unsure.delete(name);
      return { answer };
    } catch (error) {
      this.logger.debug(message, error);
      const failure = failureKindOf(error);
      const isLost = failure === 'lost' || failure === 'fault';
      if (isLost) this.unsure.add(name);
      const found =
        isSent && isLost && verifyOutcome
          ? await this.checkOutcome(verifyOutcome).catch(() => undefined)
          : undefined;
      if (found !== undefined) {
        this.unsure.delete(name);
        return { answer: found };
      }
      // After an expired login, the sign-in page opens with a message.
      if (!(error instanceof AppError) || failure === 'expired') return undefined;
      if (!unknownOutcomeText || !(isLost || wasUnsure)) void error.presentAlert();
      else void this.alert.showMessageAlert(`${escapeHtml(error.message)}<br>${unknownOutcomeText}`);
      return undefined;
    } finally {
      // Ignore further calls until the overlay has closed and the caller can change the page. Otherwise a tap
      // in between would send the request again.
      await this.loading.dismiss().finally(() => (this.isBusy = false));
    }
  }

  /** Checks whether an earlier request has succeeded. Fails while the gateway can't be reached. */
  private checkOutcome<Answer>(
    verifyOutcome: (options: RequestOptions) => Observable<Answer>,
  ): Promise<Answer> {
    const silence = () => new AppError(ErrorType.timeout, ErrorCode.timeout, lostConnection);
    return firstValueFrom(
      verifyOutcome(skipErrorPopup('all')).pipe(
        // A lost connection is often back a moment later.
        retry({ count: 2, delay: 2000 }),
        timeout({ first: verifyOutcomeLimit, with: () => throwError(silence) }),
      ),
    );
  }
}
