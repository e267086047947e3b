import { Injectable, inject } from '@angular/core';
import { type Observable, map, of } from 'rxjs';
import { TravelType } from '@app/core/constants';
import { CorpFlightPolicyService } from '@app/policy/corp-product-policy.service';
import {
  type FlightSearchDataService,
  TmcFlightSearchService,
} from '../../shared/flight-search-data.service';
import type { FlightOrderDetail } from '../../shared/order-records';

/** The differences between corporate and government users on the page that confirms a ticket change. */
export abstract class FlightChangeVariant {
  abstract readonly searches: FlightSearchDataService;
  /** Whether the user may choose the insurance of the new flight. */
  abstract canEditInsurance(order: FlightOrderDetail): Observable<boolean>;
}

@Injectable()
export class TmcFlightChangeVariant extends FlightChangeVariant {
  private readonly policy = inject(CorpFlightPolicyService);
  readonly searches = inject(TmcFlightSearchService);

  canEditInsurance({ travelType }: FlightOrderDetail): Observable<boolean> {
    if (travelType !== TravelType.OnBusiness) return of(true);
    return this.policy
      .getPolicyImplementMixed()
      .pipe(map(({ insurancePolicy }) => !!insurancePolicy?.buyVoluntarily));
  }
}
