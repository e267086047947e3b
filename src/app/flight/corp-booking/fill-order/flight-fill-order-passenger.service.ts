import { Injectable } from '@angular/core';
import { tmcPassengerDemands } from '../../booking/passenger-rules';
import { StaffPassengers } from '../../booking/fill-order/staff-passengers';

/** The passengers of the corporate line. */
@Injectable()
export class FlightFillOrderPassengerService extends StaffPassengers {
  protected override readonly isSheetForAll = true;
  protected readonly demands = tmcPassengerDemands;
}
