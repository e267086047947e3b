import { Injectable, inject } from '@angular/core';
import { type Observable, catchError, forkJoin, map, of, timeout } from 'rxjs';
import { CommonHttpService } from '@app/core/common/common-http.service';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { OrderHttpService } from '@app/mine/order-http.service';
import type { OrderPaymentDeadlineQuery } from '@app/mine/user-order-records';
import { timestampOf } from '@app/shared/format/dates/timestamp-of';

@Injectable({ providedIn: 'root' })
export class OrderTimerService {
  private readonly common = inject(CommonHttpService);
  private readonly orders = inject(OrderHttpService);

  /** Emits the full seconds left to pay an order, by the server's clock; `Infinity` without a deadline. */
  getPaymentRestTime(query: OrderPaymentDeadlineQuery): Observable<number> {
    return forkJoin([this.common.getServerDateTime(), this.orders.getOrderPaymentDeadline(query)]).pipe(
      map(([now, deadline]) => {
        if (!now || !deadline) return 0;
        if (!deadline.hasDeadline) return Infinity;
        return Math.max(
          0,
          Math.trunc((timestampOf(deadline.paymentDeadline) - timestampOf(now)) / 1000) || 0,
        );
      }),
    );
  }

  /** Emits by how many milliseconds the device's clock is ahead of the server's; 0 if the request fails. */
  getClockLead(): Observable<number> {
    return this.common.getServerDateTime(undefined, undefined, skipErrorPopup('all')).pipe(
      timeout(5000),
      map(now => Date.now() - timestampOf(now) || 0),
      catchError(() => of(0)),
    );
  }
}
