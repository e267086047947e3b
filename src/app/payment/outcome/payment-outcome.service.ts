import { Injectable, inject } from '@angular/core';
import { type Observable, catchError, exhaustMap, first, map, of, switchMap, timer } from 'rxjs';
import { PaymentResultStatus } from '@app/core/constants';
import { isExpiredLogin } from '@app/core/http/app-error';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { isSettled } from '../pay-result';
import { PaymentHttpService } from '../payment-http.service';
import type { PaymentResultQuery } from '../records';
import { isRunning } from './outcome';

const { BUSY, PAYING, SUCCESS } = PaymentResultStatus;

@Injectable({ providedIn: 'root' })
export class PaymentOutcomeService {
  private readonly logger = getLogger('PaymentOutcomeService');
  private readonly http = inject(PaymentHttpService);

  /**
   * Polls a payment until it has succeeded or failed, and emits the result. Emits "BUSY" if the payment is
   * still running after `limitMs`, or if the login has expired. Emits a result other than success only after a
   * look at the order, which may be paid all the same.
   */
  follow(
    query: PaymentResultQuery,
    periodMs: number,
    limitMs: number,
    order$: Observable<{ paymentStatus?: string }>,
  ): Observable<PaymentResultStatus> {
    return timer(0, periodMs).pipe(
      // Requests don't overlap: the next one waits for a slow response.
      exhaustMap(tick =>
        this.http.getPaymentResult(query, undefined, skipErrorPopup('all')).pipe(
          // A response without a status doesn't say that the payment has failed.
          map(answer => answer?.status || PAYING),
          // An error says nothing about the payment, also if the gateway has refused the request.
          catchError((error: unknown) => {
            this.logger.warn('getPaymentResult', error);
            return of(isExpiredLogin(error) ? BUSY : PAYING);
          }),
          map(status => (isRunning(status) && tick * periodMs >= limitMs ? BUSY : status)),
        ),
      ),
      first(status => !isRunning(status)),
      switchMap(status => (status === SUCCESS ? of(status) : this.confirm(status, order$))),
    );
  }

  /** Emits success if the order turns out to be paid, otherwise `status`. */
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
