import { Injectable, inject } from '@angular/core';
import type { TravelType } from '@app/core/constants/kinds';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { InsuranceChoice } from '@app/booking/insurance-choice';
import type { FlightInsuranceProduct } from '../../shared/booking-records';
import { FlightInsuranceHttpService } from '../flight-insurance-http.service';

/** The insurances offered for a trip, and those chosen for all its passengers. */
@Injectable()
export class FlightFillOrderInsuranceService {
  private readonly http = inject(FlightInsuranceHttpService);
  readonly choice = new InsuranceChoice<FlightInsuranceProduct>();

  readonly isLoading = this.choice.isLoading;
  readonly availableInsurances = this.choice.offered;
  readonly selectedInsurances = this.choice.chosen;
  readonly insurancePrice = this.choice.price;

  setup(travelType: TravelType): void {
    this.choice.load(this.http.queryFlightInsurances(travelType, undefined, undefined, skipErrorPopup()));
  }

  cleanup(): void {
    this.choice.clear();
  }

  updateSelectedInsurances(products: readonly FlightInsuranceProduct[]): void {
    this.choice.choose(products);
  }

  /**
   * Returns the chosen insurances in the form that the order request needs. The request repeats them for each
   * passenger.
   */
  getInsuranceParams() {
    return this.choice.requestLines();
  }
}
