import { Injectable, inject } from '@angular/core';
import { Subscription } from 'rxjs';
import { TravellerSelection } from '@app/booking/traveller-selection';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { EmployeeManageHttpService } from '@app/people/colleagues/employee-manage-http.service';
import type { FrequentTraveller, TravelEmployee } from '@app/people/records';
import type { TrainBookingPassenger, TrainPassenger, TrainPassengerInsurance } from '../../booking-records';
import {
  type PassengerTerms,
  bookingPassengerOf,
  checkedPassenger,
  passengerOfEmployee,
  passengerOfTraveller,
} from './train-passengers';

const noTerms: PassengerTerms = { policy: {}, departureDate: '', validDocs: [] };

/** Who travels, in the fill order that was opened last; its editor hands them back here. */
@Injectable({ providedIn: 'root' })
export class TrainFillOrderPassengerService {
  private readonly employees = inject(EmployeeManageHttpService);
  private readonly logger = getLogger('TrainFillOrderPassengerService');
  private readonly selection = new TravellerSelection<TrainPassenger>();
  private terms = noTerms;
  private visit = Subscription.EMPTY;
  private request = Subscription.EMPTY;

  readonly selectedPassengers = this.selection.list;

  /** Begins a visit; the page ends it by unsubscribing. A page that goes late leaves the next visit alone. */
  setup(terms: PassengerTerms): Subscription {
    this.visit.unsubscribe();
    this.terms = terms;
    return (this.visit = new Subscription(() => {
      this.empty();
      this.terms = noTerms;
    }));
  }

  select(employees: readonly TravelEmployee[]): void {
    this.selection.add(employees.map(employee => passengerOfEmployee(employee, this.terms)));
  }

  addFrequnceTraveller(travellers: readonly FrequentTraveller[]): void {
    this.selection.add(travellers.map(traveller => passengerOfTraveller(traveller, this.terms)));
  }

  /** Takes an edited passenger back, if that still travels. */
  update(passenger: TrainPassenger): void {
    if (this.selectedPassengers().some(({ id }) => id === passenger.id)) {
      this.selection.replace(checkedPassenger(passenger, this.terms));
    }
  }

  remove(index: number): void {
    this.selection.remove(index);
  }

  addSelf(employeeId: string): void {
    this.request.unsubscribe();
    this.request = this.employees.getEmployeeForTravelInfo(employeeId).subscribe({
      next: employee => this.select([employee]),
      error: error => BusinessErrorHandler.handleError(error, 'addSelf', this.logger),
    });
  }

  /** For the other kind of trip: whoever books only for themselves travels again on business. */
  clearPassengers(isOnBusiness: boolean, employeeId: string): void {
    this.empty();
    if (isOnBusiness && !this.terms.policy.canBookingForOthers) this.addSelf(employeeId);
  }

  getBookingPassengers(insurances: TrainPassengerInsurance[]): TrainBookingPassenger[] {
    return this.selectedPassengers().map(passenger => bookingPassengerOf(passenger, insurances));
  }

  /** A record that is still on its way must not join the next list. */
  private empty(): void {
    this.request.unsubscribe();
    this.selection.clear();
  }
}
