import { type Signal, computed, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import type { RequestOptions } from '@app/core/http/api-http-client';
import { isSettled } from '@app/payment/pay-result';
import { ServerClock } from '@app/payment/server-clock';
import { timestampOf } from '@app/shared/format/dates/timestamp-of';
import type { TrainOrder } from '../order-records';
import { TrainOrderQueryHttpService } from '../train-order-query-http.service';
import { withKnownPayment } from './known-payment';

/** The time that is left for the order of a page. Needs `inject`. */
export class TrainOrderTime {
  private readonly http = inject(TrainOrderQueryHttpService);
  private readonly clock = new ServerClock();

  /** Whole seconds; 0 when the time is up, and for an order that needs no payment. */
  readonly toPay: Signal<number>;
  readonly minutesToDeparture = computed(() => {
    const departure = this.order()?.route?.departureDateTime;
    return departure ? Math.trunc(secondsTo(departure, this.clock.now()) / 60) : 0;
  });

  /** `over` runs when an order has not been paid in time. */
  constructor(
    private readonly order: () => TrainOrder | undefined,
    over: () => void,
  ) {
    this.toPay = this.clock.countDown(now => secondsToPay(order(), now), over);
  }

  /** For an order that isn't the one of the page yet. */
  hasTimeToPay(order: TrainOrder): boolean {
    return secondsToPay(order, this.clock.now()) > 0;
  }

  /** Asks for the order as it is now, and sets the clock. */
  ask(orderId: string, options?: RequestOptions): Observable<TrainOrder> {
    return this.clock.setBeside(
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
