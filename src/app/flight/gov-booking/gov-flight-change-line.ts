import { Injectable } from '@angular/core';
import { type Observable, of } from 'rxjs';
import { FlightChangeLine } from '../booking/change-order/flight-change-line';

/** Government users choose the insurance themselves, on business and on private trips. */
@Injectable()
export class GovFlightChangeLine extends FlightChangeLine {
  canEditInsurance(): Observable<boolean> {
    return of(true);
  }
}
