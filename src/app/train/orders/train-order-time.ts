import { type Signal, computed, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import type { RequestOptions } from '@app/core/http/api-http-client';
import { isSettled } from '@app/payment/pay-result';
import { ServerClock } from '@app/payment/server-clock';
import { timestampOf } from '@app/shared/format/dates/timestamp-of';
import type { TrainOrder } from '../order-records';
import { TrainOrderQueryHttpService } from '../train-order-query-http.service';
import { withKnownPayment } from './known-payment';

/** The time left to pay an order, and the time until its departure. Create it in an injection context. */
export class TrainOrderTime {
  private readonly http = inject(TrainOrderQueryHttpService);
  private readonly clock = new ServerClock();

  /** Seconds left to pay the order; 0 if the time is up or the order needs no payment. */
  readonly toPay: Signal<number>;
  readonly minutesToDeparture = computed(() => {
    const departure = this.order()?.route?.departureDateTime;
    return departure ? Math.trunc(secondsTo(departure, this.clock.now()) / 60) : 0;
  });

  /** `over` is called when the time to pay is up. */
  constructor(
    private readonly order: () => TrainOrder | undefined,
    over: () => void,
  ) {
    this.toPay = this.clock.countDown(now => secondsToPay(order(), now), over);
  }

  /**
   * True if there is time left to pay `order`. Unlike `toPay`, this also works for an order that the page
   * doesn't show yet.
   */
  hasTimeToPay(order: TrainOrder): boolean {
    return secondsToPay(order, this.clock.now()) > 0;
  }

  /** Loads the order, and sets the clock to the server's time. */
  loadOrder(orderId: string, options?: RequestOptions): Observable<TrainOrder> {
    return this.clock.syncWhileLoading(
      this.http
        .getTrainOrderWithDesensitization(orderId, undefined, undefined, options)
        .pipe(map(withKnownPayment)),
    );
  }
}

const secondsTo = (time: string, now: number): number => (timestampOf(time) - now) / 1000;

function secondsToPay(order: TrainOrder | undefined, now: number): number {
  if (!order?.expirationDateTime || isSettled(order)) return 0;
  return Math.max(0, Math.floor(secondsTo(order.expirationDateTime, now)) || 0);
}
