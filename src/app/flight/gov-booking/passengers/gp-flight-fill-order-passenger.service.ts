import { Injectable } from '@angular/core';
import type { GpIdentityVerifyItem } from '../../shared/booking-records';
import { StaffPassengers } from '../../booking/fill-order/staff-passengers';
import { gpPassengerDemands } from '../../booking/passenger-rules';
import { withIdentityAnswers } from './identity-answers';

/** The passengers of government users on business. */
@Injectable()
export class GpFlightFillOrderPassengerService extends StaffPassengers {
  protected readonly demands = gpPassengerDemands;

  updatePassengerVerifyStatus(answers: readonly (GpIdentityVerifyItem | null)[]): void {
    this.selection.set(withIdentityAnswers(this.selectedPassengers(), answers));
  }
}
