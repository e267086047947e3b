import { Injectable } from '@angular/core';
import { type Observable, of } from 'rxjs';
import { FlightChangeVariant } from '../booking/change-order/flight-change-variant';

/** Government users choose the insurance of the new flight themselves, on business and on private trips. */
@Injectable()
export class GovFlightChangeVariant extends FlightChangeVariant {
  canEditInsurance(): Observable<boolean> {
    return of(true);
  }
}
