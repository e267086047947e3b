import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { BudgetUnitRecord } from '@app/shared/resources/records';
import type { GpIdentityVerifyItem } from '../shared/booking-records';

@Injectable({ providedIn: 'root' })
export class FlightBookingForGpHttpService {
  readonly findRelatedBudgetUnits = endpoint<BudgetUnitRecord[]>('/front/v1/flight/findRelatedBudgetUnits');

  /** Checks with the passengers' official cards whether they are civil servants. */
  readonly recognition = endpoint<GpIdentityVerifyItem[], GpIdentityVerifyItem[]>(
    '/front/v1/flight/recognitionGpIdentity',
  );

  // Not used by the app, but offered by the gateway:
  readonly manualVerifySuccess = endpoint('/front/v1/flight/manualVerifySuccess');
  readonly splitOrder = endpoint('/front/v1/flight/splitOrder');
  readonly splitPnr = endpoint('/front/v1/flight/splitPnr');
  readonly supplementIdentityVerifyInfo = endpointWith(
    '/front/v1/flight/supplementIdentityVerifyInfo?orderId=',
  );
}
