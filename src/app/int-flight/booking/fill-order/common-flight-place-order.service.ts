import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { loadServiceFee } from '@app/booking/service-fee';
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

  /** Loads the price of the chosen flights for the number of passengers that the user searched for. */
  validatePriceBeforeInputing({
    queryInfo = [],
    params,
  }: IntFlightSearchContext): Observable<IntFlightPricingResult | null> {
    const { adults = 1, children = 0, infants = 0 } = params;
    const routes = queryInfo.map(({ route }) => route);
    return this.sendPricingRequest({ routes, adults, children, infants });
  }

  sendPricingRequest(request: IntFlightPricingRequest): Observable<IntFlightPricingResult | null> {
    return this.prices.pricing(request);
  }

  getServiceFee(): Observable<number> {
    return loadServiceFee(options => this.orders.queryServiceFee('Booking', undefined, undefined, options));
  }
}
