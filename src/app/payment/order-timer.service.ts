import { Injectable, inject } from '@angular/core';
import { type Observable, catchError, forkJoin, map, of, timeout } from 'rxjs';
import { CommonHttpService } from '@app/core/common/common-http.service';
import { withOwnWords } from '@app/core/http/told-by-caller';
import { OrderHttpService } from '@app/mine/order-http.service';
import type { OrderPaymentDeadlineQuery } from '@app/mine/user-order-records';
import { momentOf } from '@app/shared/format/dates/moment-of';

@Injectable({ providedIn: 'root' })
export class OrderTimerService {
  private readonly common = inject(CommonHttpService);
  private readonly orders = inject(OrderHttpService);

  /** The whole seconds left to pay, by the server's clock; infinite for an order without a deadline. */
  getPaymentRestTime(query: OrderPaymentDeadlineQuery): Observable<number> {
    return forkJoin([this.common.getServerDateTime(), this.orders.getOrderPaymentDeadline(query)]).pipe(
      map(([now, deadline]) => {
        if (!now || !deadline) return 0;
        if (!deadline.hasDeadline) return Infinity;
        return Math.max(0, Math.trunc((momentOf(deadline.paymentDeadline) - momentOf(now)) / 1000) || 0);
      }),
    );
  }

  /** By how many ms the clock of this device is ahead of the server's; 0 while the server doesn't tell. */
  getClockLead(): Observable<number> {
    return this.common.getServerDateTime(undefined, undefined, withOwnWords()).pipe(
      timeout(5000),
      map(now => Date.now() - momentOf(now) || 0),
      catchError(() => of(0)),
    );
  }
}
