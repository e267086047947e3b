import { Injectable, inject } from '@angular/core';
import type { TravelType } from '@app/core/constants/kinds';
import { InsuranceChoice } from '@app/booking/insurance-choice';
import type { FlightInsuranceProduct } from '../../shared/booking-records';
import { FlightInsuranceHttpService } from '../flight-insurance-http.service';

/** The insurances offered for a trip, and those chosen for all its passengers. */
@Injectable()
export class FlightFillOrderInsuranceService extends InsuranceChoice<FlightInsuranceProduct> {
  private readonly http = inject(FlightInsuranceHttpService);

  setup(travelType: TravelType): void {
    this.load(this.http.queryFlightInsurances(travelType));
  }
}
