/*
 * Passes a service fee query for one operate category to the order query HTTP service and returns
 * its observable unchanged.
 */
import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { IntFlightOrderQueryHttpService } from '../int-flight-order-query-http.service';

@Injectable({ providedIn: 'root' })
export class IntFlightServiceFeeService {
  private readonly http = inject(IntFlightOrderQueryHttpService);

  queryServiceFee(operateCategory: string): Observable<number | string> {
    return this.http.queryServiceFee(operateCategory);
  }
}
