import { Injectable } from '@angular/core';
import { Observable, catchError, forkJoin, map, throwError } from 'rxjs';
import { AppError, ErrorCode, ErrorType } from '@app/core/http/app-error';
import { endpoint } from '@app/core/http/endpoint';
import type { BunkPrice, FlightBunkKey } from '../shared/flight-records';

export interface ChildInfantFares {
  type: 'Child' | 'Infant';
  /** The fares of one child or infant: for the outbound flight, then for the return flight. */
  list: BunkPrice[];
}

/** Returns undefined for a fare of 0, which means that the cabin has no tickets for children or infants. */
const soldFare = (fare?: BunkPrice | null): BunkPrice | undefined => (fare?.factBunkPrice ? fare : undefined);

@Injectable({ providedIn: 'root' })
export class FlightChildInfantPricingService {
  readonly pricingForChild = endpoint<{ childPrice: BunkPrice }, FlightBunkKey>(
    '/front/v1/flight/pricingForChild',
  );
  readonly pricingForInfant = endpoint<{ infantPrice: BunkPrice }, FlightBunkKey>(
    '/front/v1/flight/pricingForInfant',
  );

  /**
   * Loads the fares of one child or infant for the outbound and the return flight. Fails with
   * `{ error, type }`, also if one of the fares is missing.
   */
  getChildAndInfantPrice(
    trips: readonly FlightBunkKey[],
    type: ChildInfantFares['type'],
  ): Observable<ChildInfantFares> {
    const price = (trip: FlightBunkKey): Observable<BunkPrice | undefined> =>
      type === 'Child'
        ? this.pricingForChild(trip).pipe(map(answer => soldFare(answer?.childPrice)))
        : this.pricingForInfant(trip).pipe(map(answer => soldFare(answer?.infantPrice)));
    return forkJoin(trips.map(price)).pipe(
      map(list => {
        // Counts as a refusal, so that each page shows or handles it as one.
        if (!list.every(fare => !!fare))
          throw new AppError(ErrorType.business, ErrorCode.empty, '该航班不支持儿童价预订');
        return { type, list };
      }),
      catchError(error => throwError(() => ({ error, type }))),
    );
  }
}
