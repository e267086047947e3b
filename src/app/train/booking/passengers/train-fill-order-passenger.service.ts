import { Injectable, inject } from '@angular/core';
import { type Observable, Subscription, map } from 'rxjs';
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

/** The passengers of the open booking form. The passenger editor returns its result here. */
@Injectable({ providedIn: 'root' })
export class TrainFillOrderPassengerService {
  private readonly employees = inject(EmployeeManageHttpService);
  private readonly logger = getLogger('TrainFillOrderPassengerService');
  private readonly selection = new TravellerSelection<TrainPassenger>();
  private terms = noTerms;
  private pageSubscription = Subscription.EMPTY;
  private request = Subscription.EMPTY;

  readonly selectedPassengers = this.selection.list;

  /**
   * Starts an empty passenger list for a booking form. The form unsubscribes when it closes, which clears the
   * list, unless another form has started its own list meanwhile.
   */
  setup(terms: PassengerTerms): Subscription {
    this.pageSubscription.unsubscribe();
    this.terms = terms;
    return (this.pageSubscription = new Subscription(() => {
      this.clearPassengers();
      this.terms = noTerms;
    }));
  }

  select(employees: readonly TravelEmployee[]): void {
    this.selection.add(employees.map(employee => passengerOfEmployee(employee, this.terms)));
  }

  addFrequnceTraveller(travellers: readonly FrequentTraveller[]): void {
    this.selection.add(travellers.map(traveller => passengerOfTraveller(traveller, this.terms)));
  }

  /** Takes over an edited passenger, unless the user has removed them from the booking meanwhile. */
  update(passenger: TrainPassenger): void {
    if (this.selectedPassengers().some(({ id }) => id === passenger.id)) {
      this.selection.replace(checkedPassenger(passenger, this.terms));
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

  /** Also cancels the request of `addLater`: its passengers must not appear in the next list. */
  clearPassengers(): void {
    this.request.unsubscribe();
    this.selection.clear();
  }

  getBookingPassengers(insurances: TrainPassengerInsurance[]): TrainBookingPassenger[] {
    return this.selectedPassengers().map(passenger => bookingPassengerOf(passenger, insurances));
  }
}
