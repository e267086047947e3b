import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { loadServiceFee } from '@app/booking/service-fee';
import type { RequestOptions } from '@app/core/http/api-http-client';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { IntFlightPricingHttpService } from '../../int-flight-pricing-http.service';
import { IntFlightOrderQueryHttpService } from '../../int-flight-order-query-http.service';
import type {
  IntFlightPricingRequest,
  IntFlightPricingResult,
  IntFlightSearchContext,
} from '../../search-records';

/** Loads the current price and the service fee of an international booking. */
@Injectable() // provided by the route
export class CommonFlightPlaceOrderService {
  private readonly prices = inject(IntFlightPricingHttpService);
  private readonly orders = inject(IntFlightOrderQueryHttpService);

  /**
   * Loads the price of the chosen flights for the number of passengers that the user searched for. A failure opens no
   * error popup, because the order can be sent without this price.
   */
  validatePriceBeforeInputing({
    queryInfo = [],
    params,
  }: IntFlightSearchContext): Observable<IntFlightPricingResult | null> {
    const { adults = 1, children = 0, infants = 0 } = params;
    const routes = queryInfo.map(({ route }) => route);
    return this.sendPricingRequest({ routes, adults, children, infants }, skipErrorPopup('all'));
  }

  sendPricingRequest(
    request: IntFlightPricingRequest,
    options?: RequestOptions,
  ): Observable<IntFlightPricingResult | null> {
    return this.prices.pricing(request, undefined, options);
  }

  getServiceFee(): Observable<number> {
    return loadServiceFee(options => this.orders.queryServiceFee('Booking', undefined, undefined, options));
  }
}
