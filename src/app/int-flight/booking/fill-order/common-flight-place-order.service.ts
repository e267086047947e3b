import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { asServiceFee } from '@app/booking/service-fee';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { IntFlightPricingHttpService } from '../../int-flight-pricing-http.service';
import { IntFlightServiceFeeService } from '../int-flight-service-fee.service';
import type {
  IntFlightPricingRequest,
  IntFlightPricingResult,
  IntFlightSearchContext,
} from '../../search-records';

/** Loads the current price and the service fee of an international booking. */
@Injectable() // provided by the route
export class CommonFlightPlaceOrderService {
  private readonly logger = getLogger('CommonFlightPlaceOrderService');
  private readonly prices = inject(IntFlightPricingHttpService);
  private readonly fees = inject(IntFlightServiceFeeService);

  /** Loads the price of the chosen flights for the number of passengers that the user searched for. */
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
    return this.fees
      .queryServiceFee('Booking')
      .pipe(asServiceFee(error => BusinessErrorHandler.handleError(error, 'getServiceFee', this.logger)));
  }
}
