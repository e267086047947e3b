import { Injectable, inject, signal } from '@angular/core';
import { Subscription, finalize } from 'rxjs';
import type { TravelType } from '@app/core/constants/kinds';
import { getLogger } from '@app/core/logging/logger';
import { InsuranceChoice } from '@app/booking/insurance-choice';
import type { FlightInsuranceProduct } from '../../shared/booking-records';
import { FlightInsuranceHttpService } from '../flight-insurance-http.service';

/** The insurances on offer for a trip, and those that all its passengers get. */
@Injectable()
export class FlightFillOrderInsuranceService {
  private readonly http = inject(FlightInsuranceHttpService);
  private readonly logger = getLogger('FlightFillOrderInsuranceService');
  private readonly choice = new InsuranceChoice<FlightInsuranceProduct>();
  private readonly isAsking = signal(false);
  private request?: Subscription;

  /** Until the offer is known, nobody can tell what the trip costs. */
  readonly isLoading = this.isAsking.asReadonly();
  readonly availableInsurances = this.choice.offered;
  readonly selectedInsurances = this.choice.chosen;
  readonly insurancePrice = this.choice.price;

  setup(travelType: TravelType): void {
    this.cleanup();
    this.isAsking.set(true);
    this.request = this.http
      .queryFlightInsurances(travelType)
      .pipe(finalize(() => this.isAsking.set(false)))
      .subscribe({
        next: offer => this.choice.setOffer(offer),
        error: (error: unknown) => this.logger.warn('queryFlightInsurances', error),
      });
  }

  cleanup(): void {
    this.request?.unsubscribe();
    this.choice.clear();
  }

  updateSelectedInsurances(products: readonly FlightInsuranceProduct[]): void {
    this.choice.choose(products);
  }

  /** What every passenger of the request carries. */
  getInsuranceParams() {
    return this.choice.requestLines();
  }
}
