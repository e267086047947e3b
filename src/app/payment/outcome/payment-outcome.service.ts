import { Injectable, inject } from '@angular/core';
import { type Observable, catchError, exhaustMap, first, map, of, switchMap, timer } from 'rxjs';
import { PaymentResultStatus } from '@app/core/constants';
import { mayHaveSucceeded } from '@app/core/http/app-error';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { isSettled } from '../pay-result';
import { PaymentHttpService } from '../payment-http.service';
import type { PaymentResultQuery } from '../records';
import { isRunning } from './outcome';

const { BUSY, ERROR, PAYING, SUCCESS } = PaymentResultStatus;

@Injectable({ providedIn: 'root' })
export class PaymentOutcomeService {
  private readonly logger = getLogger('PaymentOutcomeService');
  private readonly http = inject(PaymentHttpService);

  /**
   * Asks until a payment is settled and yields how. One still open at the limit, or refused to tell, is "BUSY". The
   * result may lag behind the order: before anything but a success is told, `order$` has the last word.
   */
  follow(
    query: PaymentResultQuery,
    periodMs: number,
    limitMs: number,
    order$: Observable<{ paymentStatus?: string }>,
  ): Observable<PaymentResultStatus> {
    return timer(0, periodMs).pipe(
      // A slow answer is waited for: requests never overlap.
      exhaustMap(tick =>
        this.http.getPaymentResult(query, undefined, skipErrorPopup()).pipe(
          map(answer => answer?.status ?? ERROR),
          // The payment goes on, whether or not anybody could ask for it.
          catchError((error: unknown) => {
            this.logger.warn('getPaymentResult', error);
            return of(mayHaveSucceeded(error) ? PAYING : BUSY);
          }),
          map(status => (isRunning(status) && tick * periodMs >= limitMs ? BUSY : status)),
        ),
      ),
      first(status => !isRunning(status)),
      switchMap(status => (status === SUCCESS ? of(status) : this.confirm(status, order$))),
    );
  }

  /** A failure that the pay sheet has told may have been overtaken. */
  confirm(
    status: PaymentResultStatus,
    order$: Observable<{ paymentStatus?: string }>,
  ): Observable<PaymentResultStatus> {
    return order$.pipe(
      first(),
      map(order => (isSettled(order) ? SUCCESS : status)),
      catchError(() => of(status)),
    );
  }
}
