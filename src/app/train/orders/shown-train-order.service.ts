import { DestroyRef, Injectable, computed, inject, signal } from '@angular/core';
import { type Observable, Subject, forkJoin, map, tap } from 'rxjs';
import { type AppError, isRefusal } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { OrderTimerService } from '@app/payment/order-timer.service';
import { isSettled } from '@app/payment/pay-ending';
import { dayjs } from '@app/shared/format/dates/dayjs';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import type { TrainOrder } from '../order-records';
import { TrainOrderQueryHttpService } from '../train-order-query-http.service';

/** The order of a page, and the time by the server's clock, which neither a wrong clock nor a sleeping phone upsets. */
@Injectable() // provided by the pages
export class ShownTrainOrderService {
  private readonly logger = getLogger('ShownTrainOrderService');
  private readonly http = inject(TrainOrderQueryHttpService);
  private readonly timer = inject(OrderTimerService);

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

  /** By how many ms this device is ahead. */
  private readonly lead = signal(0);
  private readonly now = signal(Date.now());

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

  constructor() {
    const ticking = setInterval(() => this.now.set(Date.now()), 1000);
    inject(DestroyRef).onDestroy(() => clearInterval(ticking));
  }

  /** Asks for the order as it is now. Who wants it shown calls `record.show`. */
  ask(): Observable<TrainOrder> {
    return forkJoin([
      this.http.getTrainOrderWithDesensitization(this.orderId),
      this.timer.getClockLead(),
    ]).pipe(
      tap(([, lead]) => {
        this.lead.set(lead);
        this.now.set(Date.now());
      }),
      map(([order]) => order),
    );
  }

  /** The same, and what the page shows follows. */
  askAndShow(): Observable<TrainOrder> {
    return this.ask().pipe(tap(order => this.record.show(order)));
  }

  private secondsTo(time: string): number {
    return (dayjs(time).valueOf() + this.lead() - this.now()) / 1000;
  }
}
