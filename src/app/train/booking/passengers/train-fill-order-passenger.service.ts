import { Injectable, inject } from '@angular/core';
import { type Observable, Subscription, map } from 'rxjs';
import { TravellerSelection } from '@app/booking/traveller-selection';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { EmployeeManageHttpService } from '@app/people/colleagues/employee-manage-http.service';
import type { FrequentTraveller, TravelEmployee } from '@app/people/records';
import type { TrainBookingPassenger, TrainPassenger, TrainPassengerInsurance } from '../../booking-records';
import {
  type PassengerRules,
  bookingPassengerOf,
  checkedPassenger,
  passengerOfEmployee,
  passengerOfTraveller,
} from './train-passengers';

const noRules: PassengerRules = { policy: {}, departureDate: '', validDocs: [] };

/** The passengers of the open booking form. The passenger editor returns its result here. */
@Injectable({ providedIn: 'root' })
export class TrainFillOrderPassengerService {
  private readonly employees = inject(EmployeeManageHttpService);
  private readonly logger = getLogger('TrainFillOrderPassengerService');
  private readonly selection = new TravellerSelection<TrainPassenger>();
  private rules = noRules;
  private pageSubscription = Subscription.EMPTY;
  private request = Subscription.EMPTY;

  readonly selectedPassengers = this.selection.list;

  /**
   * Starts an empty passenger list for a booking form. The form ends the returned subscription when it
   * closes, which clears the list. That has no effect if another booking form has started its own list since.
   */
  setup(rules: PassengerRules): Subscription {
    this.pageSubscription.unsubscribe();
    this.rules = rules;
    return (this.pageSubscription = new Subscription(() => {
      this.clearPassengers();
      this.rules = noRules;
    }));
  }

  select(employees: readonly TravelEmployee[]): void {
    this.selection.add(employees.map(employee => passengerOfEmployee(employee, this.rules)));
  }

  addFrequnceTraveller(travellers: readonly FrequentTraveller[]): void {
    this.selection.add(travellers.map(traveller => passengerOfTraveller(traveller, this.rules)));
  }

  /**
   * Replaces a passenger by the record that the user has saved in the passenger editor. Does nothing if the
   * user has removed the passenger from the booking since.
   */
  update(passenger: TrainPassenger): void {
    if (this.selectedPassengers().some(({ id }) => id === passenger.id)) {
      this.selection.replace(checkedPassenger(passenger, this.rules));
    }
  }

  remove(index: number): void {
    this.selection.remove(index);
  }

  addSelf(employeeId: string): void {
    this.addLater(this.employees.getEmployeeForTravelInfo(employeeId).pipe(map(employee => [employee])));
  }

  /** Adds passengers after their records have loaded. `clearPassengers` cancels the request. */
  addLater(people$: Observable<TravelEmployee[]>): void {
    this.request.unsubscribe();
    this.request = people$.subscribe({
      next: people => this.select(people),
      error: error => BusinessErrorHandler.handleError(error, 'addLater', this.logger),
    });
  }

  /**
   * Removes all passengers. Also cancels the request of `addLater`, which would otherwise add its passengers
   * to the empty list.
   */
  clearPassengers(): void {
    this.request.unsubscribe();
    this.selection.clear();
  }

  getBookingPassengers(insurances: TrainPassengerInsurance[]): TrainBookingPassenger[] {
    return this.selectedPassengers().map(passenger => bookingPassengerOf(passenger, insurances));
  }
}
