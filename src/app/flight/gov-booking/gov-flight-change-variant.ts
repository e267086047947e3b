import { Injectable, inject } from '@angular/core';
import { type Observable, of } from 'rxjs';
import { FlightChangeVariant } from '../booking/change-order/flight-change-variant';
import { GpSkFlightSearchService } from '../shared/flight-search-data.service';

/** Government users choose the insurance of the new flight themselves, on business and on private trips. */
@Injectable()
export class GovFlightChangeVariant extends FlightChangeVariant {
  readonly searches = inject(GpSkFlightSearchService);

  canEditInsurance(): Observable<boolean> {
    return of(true);
  }
}
