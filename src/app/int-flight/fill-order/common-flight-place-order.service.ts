import { Injectable, inject } from '@angular/core';
import { type Observable, defer, firstValueFrom, map } from 'rxjs';
import { OrderAttempt } from '@app/booking/order-attempt';
import { OrderCentreService } from '@app/booking/order-centre.service';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { LoadingService } from '@app/core/feedback/loading.service';
import { AppError, ErrorType, isRefusal, mayHaveHappened } from '@app/core/http/app-error';
import { withOwnWords } from '@app/core/http/told-by-caller';
import { getLogger } from '@app/core/logging/logger';
import { FrontUserOrderHttpService } from '@app/mine/orders/front-user-order-http.service';
import type { IntFlightPlaceOrderRequest } from '../booking-records';
import { IntFlightOrderProcessHttpService } from '../int-flight-order-process-http.service';
import { IntFlightPricingHttpService } from '../int-flight-pricing-http.service';
import { IntFlightServiceFeeService } from '../int-flight-service-fee.service';
import type {
  IntFlightOffer,
  IntFlightPricingRequest,
  IntFlightPricingResult,
  IntFlightSearchContext,
} from '../search-records';
import { isOrderOf } from './fill-order-rules';

export interface IntFlightPlacement {
  offers: readonly IntFlightOffer[];
  /** Made when the order goes out, from what the form shows then. */
  request: () => IntFlightPlaceOrderRequest;
  /** Leads on from the new order. */
  pay: (orderId: string, isHere: () => boolean) => Promise<void>;
  /** The gateway has refused the order. */
  explain: (error: unknown, isHere: boolean) => void;
}

/**
 * What a trip abroad costs at this moment, and its order. It lives longer than a visit of the form: whoever comes back
 * after a lost answer must not book the same trip again.
 */
@Injectable() // provided by the route
export class CommonFlightPlaceOrderService {
  private readonly logger = getLogger('CommonFlightFillOrderPage');
  private readonly attempts = inject(OrderAttempt);
  private readonly http = inject(IntFlightOrderProcessHttpService);
  private readonly prices = inject(IntFlightPricingHttpService);
  private readonly fees = inject(IntFlightServiceFeeService);
  private readonly userOrders = inject(FrontUserOrderHttpService);
  private readonly centre = inject(OrderCentreService);
  private readonly loading = inject(LoadingService);
  private readonly alert = inject(AlertService);
  /** What the last tap is about. */
  private wanted: readonly IntFlightOffer[] = [];

  /** For those who were searched for. */
  validatePriceBeforeInputing({
    queryInfo = [],
    params,
  }: IntFlightSearchContext): Observable<IntFlightPricingResult | null> {
    const { adults = 1, children = 0, infants = 0 } = params;
    return this.sendPricingRequest({
      routes: queryInfo.map(({ route }) => route),
      adults,
      children,
      infants,
    });
  }

  sendPricingRequest(request: IntFlightPricingRequest): Observable<IntFlightPricingResult | null> {
    return this.prices.pricing(request);
  }

  getServiceFee(): Observable<number> {
    return this.fees.queryServiceFee('Booking').pipe(map(Number));
  }

  /** Asks, and places the order after a "yes", unless an attempt is under way. */
  attempt(questions$: Observable<boolean>, placement: IntFlightPlacement, left$: Observable<unknown>): void {
    this.wanted = placement.offers;
    this.attempts.run(questions$, left$, isHere => this.place(placement, isHere));
  }

  private async place({ request, pay, explain }: IntFlightPlacement, isHere: () => boolean): Promise<void> {
    let orderId: string;
    try {
      const placed$ = defer(() => this.http.placeOrder(request(), undefined, withOwnWords()));
      orderId = await firstValueFrom(this.loading.cover('正在生成订单...', placed$));
    } catch (error) {
      this.logger.warn('placeOrder', error);
      if (isRefusal(error)) return explain(error, isHere());
      if (!mayHaveHappened(error)) return this.tell(error);
      this.attempts.askFirst(() => defer(() => this.isNotPlaced()), true);
      return this.tellUnsure();
    }
    // An order that exists is never placed again: the form leads to it.
    this.attempts.askFirst(() => defer(() => this.openOrder(orderId)));
    if (isHere()) await pay(orderId, isHere);
    else await this.attempts.tellPlaced(await this.centre.addressOf('intflight-detail', orderId));
  }

  /** The HTTP chain leaves the words to us; only an expired login needs none. */
  private tell(error: unknown): void {
    if (!(error instanceof AppError) || error.errorType === ErrorType.auth) return;
    void this.alert.showAlertWithSingleButton({ message: escapeHtml(error.message) });
  }

  private async openOrder(orderId: string): Promise<false> {
    await this.centre.openOrder('intflight-detail', orderId);
    return false;
  }

  /** After a lost answer only the user's unpaid orders can tell. */
  private async isNotPlaced(): Promise<boolean> {
    const query = { pageSize: 50, queryCategory: 'UnPaid' } as const;
    try {
      const found = await firstValueFrom(
        this.loading.cover('正在查询订单...', this.userOrders.getOrders(query)),
      );
      const placed = found.orders.find(order => isOrderOf(order, this.wanted));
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
