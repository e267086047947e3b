import { Injectable, computed, inject } from '@angular/core';
import { type Observable, Subject, tap } from 'rxjs';
import { type AppError, isRefusal } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { isSettled } from '@app/payment/pay-ending';
import { ServerClock } from '@app/payment/server-clock';
import { momentOf } from '@app/shared/format/dates/moment-of';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import type { TrainOrder } from '../order-records';
import { TrainOrderQueryHttpService } from '../train-order-query-http.service';

/** The order of a page, and the time that is left for it. */
@Injectable() // provided by the pages
export class ShownTrainOrderService {
  private readonly logger = getLogger('ShownTrainOrderService');
  private readonly http = inject(TrainOrderQueryHttpService);
  private readonly clock = new ServerClock();

  private readonly refused = new Subject<AppError>();

  /** Set by the page before it loads. */
  orderId = '';
  /** The gateway has refused to show the order; every other failure is told by the HTTP chain. */
  readonly refused$ = this.refused.asObservable();
  readonly record = new LoadedRecord(() => this.ask(), {
    onError: error => {
      this.logger.warn('getTrainOrder', error);
      if (isRefusal(error)) this.refused.next(error);
    },
  });
  readonly order = this.record.value;

  /** Whole seconds; 0 when the time is up, and for an order that needs no payment. */
  readonly waitTime = computed(() => {
    const order = this.order();
    if (!order?.expirationDateTime || isSettled(order)) return 0;
    return Math.max(0, Math.floor(this.secondsTo(order.expirationDateTime)) || 0);
  });
  readonly minutesToDeparture = computed(() => {
    const departure = this.order()?.route?.departureDateTime;
    return departure ? Math.trunc(this.secondsTo(departure) / 60) : 0;
  });

  /** Asks for the order as it is now. Who wants it shown calls `record.show`. */
  ask(): Observable<TrainOrder> {
    return this.clock.setBeside(this.http.getTrainOrderWithDesensitization(this.orderId));
  }

  /** The same, and what the page shows follows. */
  askAndShow(): Observable<TrainOrder> {
    return this.ask().pipe(tap(order => this.record.show(order)));
  }

  private secondsTo(time: string): number {
    return (momentOf(time) - this.clock.now()) / 1000;
  }
}
