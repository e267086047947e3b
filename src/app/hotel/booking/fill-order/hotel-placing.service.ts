import { Injectable, inject } from '@angular/core';
import { type Observable, defer, firstValueFrom, from, of, switchMap } from 'rxjs';
import { OrderAttempt } from '@app/booking/order-attempt';
import { OrderCentreService } from '@app/booking/order-centre.service';
import { Analytics } from '@app/core/reporting/analytics';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { isRefusal, mayHaveHappened } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { FrontUserOrderHttpService } from '@app/mine/orders/front-user-order-http.service';
import { HotelOrderHttpService } from '../hotel-order-http.service';
import type { HotelPlaceOrderRequest } from '../order-records';
import { type StayWish, isOrderOf } from './stay-wish';

const priceGone = 1;

export interface HotelPlacement {
  wish: StayWish;
  /** Made when the order goes out, from what the form shows then. */
  request: () => HotelPlaceOrderRequest;
  /** Leads on from the new order. */
  pay: (orderId: string, isHere: () => boolean) => Promise<void>;
  /** The rooms can't be had any more. */
  lose: (message: string) => void;
}

/**
 * Places an order once. It lives longer than a visit of the form: whoever comes back after a lost answer must not book
 * the same rooms again.
 */
@Injectable() // provided by the route
export class HotelPlacingService {
  private readonly logger = getLogger('HotelFillOrderPage');
  private readonly attempts = inject(OrderAttempt);
  private readonly http = inject(HotelOrderHttpService);
  private readonly userOrders = inject(FrontUserOrderHttpService);
  private readonly centre = inject(OrderCentreService);
  private readonly loading = inject(LoadingService);
  private readonly toast = inject(ToastService);
  /** What the last tap is about. */
  private wish?: StayWish;

  attempt(questions$: Observable<boolean>, placement: HotelPlacement, left$: Observable<unknown>): void {
    this.wish = placement.wish;
    this.attempts.run(questions$, left$, isHere => this.place(placement, isHere));
  }

  private async place({ request, pay, lose }: HotelPlacement, isHere: () => boolean): Promise<void> {
    let orderId: string;
    try {
      await this.loading.show({ message: '正在下单' });
      const answer = firstValueFrom(this.http.placeOrder(request()));
      // Known before the answer: whoever leaves and comes back meanwhile must not place it again.
      this.attempts.askFirst(() => defer(() => this.isNotPlaced(answer)), true);
      orderId = await answer;
    } catch (error) {
      this.logger.warn('placeOrder', error);
      if (isHere()) await this.loading.dismiss();
      if (mayHaveHappened(error)) {
        await this.tellUnsure();
        return;
      }
      // There is no order to look for.
      this.attempts.askFirst(() => of(true), true);
      if (isRefusal(error)) {
        if (error.code === priceGone && isHere()) lose(error.message);
        else void this.toast.showToast(error.message, true);
      }
      return;
    }
    Analytics.trackEvent('HotelPlaceOrder');
    this.attempts.askFirst(() => defer(() => this.openOrder(orderId)));
    if (isHere()) await this.loading.dismiss();
    if (isHere()) await pay(orderId, isHere);
    else await this.attempts.tellPlaced(await this.centre.addressOf('hotel-detail', orderId));
  }

  /** An order that exists is never placed again: the form leads to it. */
  private async openOrder(orderId: string): Promise<false> {
    await this.centre.openOrder('hotel-detail', orderId);
    return false;
  }

  /** Once the request has ended, with or without an answer, the user's unpaid orders can tell. */
  private async isNotPlaced(answer: Promise<unknown>): Promise<boolean> {
    const { wish } = this;
    const orders$ = from(answer.catch(() => undefined)).pipe(
      switchMap(() => this.userOrders.getOrders({ pageSize: 50, queryCategory: 'UnPaid' })),
    );
    try {
      const found = await firstValueFrom(this.loading.cover('正在查询订单...', orders$));
      const placed = found.orders.find(order => isOrderOf(order, wish!));
      return placed ? await this.openOrder(placed.id) : true;
    } catch (error) {
      this.logger.warn('getOrders', error);
      await this.tellUnsure();
      return false;
    }
  }

  private async tellUnsure(): Promise<void> {
    await this.attempts.tellUnsure(await firstValueFrom(this.centre.address$));
  }
}
