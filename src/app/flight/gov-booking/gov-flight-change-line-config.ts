import { Injectable } from '@angular/core';
import { type Observable, of } from 'rxjs';
import { FlightChangeLineConfig } from '../booking/change-order/flight-change-line-config';

/** Government users choose the insurance of the new flight themselves, on business and on private trips. */
@Injectable()
export class GovFlightChangeLineConfig extends FlightChangeLineConfig {
  canEditInsurance(): Observable<boolean> {
    return of(true);
  }
}
