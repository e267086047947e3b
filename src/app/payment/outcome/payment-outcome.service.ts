import { Injectable, inject } from '@angular/core';
import { type Observable, catchError, exhaustMap, first, map, of, timer } from 'rxjs';
import { PaymentResultStatus } from '@app/core/constants';
import { getLogger } from '@app/core/logging/logger';
import { PaymentHttpService } from '../payment-http.service';
import type { PaymentResultQuery } from '../records';

const { BUSY, ERROR, PAYING, POLLING } = PaymentResultStatus;
const isOpen = (status: PaymentResultStatus): boolean => status === PAYING || status === POLLING;

@Injectable({ providedIn: 'root' })
export class PaymentOutcomeService {
  private readonly logger = getLogger('PaymentOutcomeService');
  private readonly http = inject(PaymentHttpService);

  /** Asks until a payment is settled and yields how. One still open at the limit, or lost track of, is "BUSY". */
  follow(query: PaymentResultQuery, periodMs: number, limitMs: number): Observable<PaymentResultStatus> {
    return timer(0, periodMs).pipe(
      // A slow answer is waited for: requests never overlap.
      exhaustMap(tick =>
        this.http.getPaymentResult(query).pipe(
          map(answer => answer?.status ?? ERROR),
          map(status => (isOpen(status) && tick * periodMs >= limitMs ? BUSY : status)),
        ),
      ),
      first(status => !isOpen(status)),
      catchError((error: unknown) => {
        this.logger.warn('getPaymentResult', error);
        return of(BUSY);
      }),
    );
  }
}
