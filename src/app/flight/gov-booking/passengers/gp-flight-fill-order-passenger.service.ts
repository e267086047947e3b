/*
 * Gives the passenger handling of organisations the requirements for government users, and writes
 * the results of identity checks into the current selection.
 */
import { Injectable } from '@angular/core';
import type { GpIdentityVerifyItem } from '../../shared/booking-records';
import { OrganisationPassengers } from '../../booking/fill-order/organisation-passengers';
import { gpPassengerRequirements } from '../../booking/passenger-rules';
import { withIdentityAnswers } from './identity-answers';

/** The passengers of government users' business trips. */
@Injectable()
export class GpFlightFillOrderPassengerService extends OrganisationPassengers {
  protected readonly requirements = gpPassengerRequirements;

  /**
   * Answers are matched by document type and number, so their order does not matter and null
   * entries are skipped.
   */
  updatePassengerVerifyStatus(answers: readonly (GpIdentityVerifyItem | null)[]): void {
    this.selection.set(withIdentityAnswers(this.selectedPassengers(), answers));
  }
}
