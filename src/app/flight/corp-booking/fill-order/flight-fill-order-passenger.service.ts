/*
 * Sets two options of OrganisationPassengers, the passenger requirements and who may book for
 * others; all other behaviour is inherited.
 */
import { Injectable } from '@angular/core';
import { tmcPassengerRequirements } from '../../booking/passenger-rules';
import { OrganisationPassengers } from '../../booking/fill-order/organisation-passengers';

/** The passengers of corporate bookings. */
@Injectable()
export class FlightFillOrderPassengerService extends OrganisationPassengers {
  protected override readonly approvalLetsBookForOthers = true;
  protected readonly requirements = tmcPassengerRequirements;
}
