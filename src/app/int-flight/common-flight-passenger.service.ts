import { Injectable } from '@angular/core';
import { Observable, Subject } from 'rxjs';
import type { TravelEmployee } from '@app/people/records';

/** An employee whom the passenger editor has just added. */
export type AddedEmployee = TravelEmployee & { employeeId: string };

@Injectable({ providedIn: 'root' })
export class CommonFlightPassengerService {
  private readonly updates = new Subject<AddedEmployee>();

  /** What the passenger editor has saved. */
  watchPassengerUpdate(): Observable<AddedEmployee> {
    return this.updates.asObservable();
  }

  updatePassenger(passenger: AddedEmployee): void {
    this.updates.next(passenger);
  }
}
