import { Injectable } from '@angular/core';
import { type Observable, Subject } from 'rxjs';
import type { FlightFillOrderConfigStatus, OrganisationPassenger } from '../../shared/booking-records';

interface PassengerEditing {
  config: FlightFillOrderConfigStatus;
  /** "YYYY-MM-DD" of the first flight. */
  departure: string;
  /** "YYYY-MM-DD" of the last flight. */
  lastDay: string;
  priceSource: readonly (string | undefined)[];
  passenger?: OrganisationPassenger;
  isOnBusiness: boolean;
  /** Whether the booking must be for the travellers of a travel approval. */
  useExternalParams: boolean;
}

const nothing: PassengerEditing = {
  config: {},
  departure: '',
  lastDay: '',
  priceSource: [],
  isOnBusiness: true,
  useExternalParams: false,
};

/** Passes a passenger to the editor and back. Each booking form has its own instance. */
@Injectable()
export class FlightPassengerEditService {
  private readonly changes = new Subject<OrganisationPassenger>();
  private editing = nothing;

  get config(): FlightFillOrderConfigStatus {
    return this.editing.config;
  }
  get departure(): string {
    return this.editing.departure;
  }
  get lastDay(): string {
    return this.editing.lastDay;
  }
  get priceSource(): readonly (string | undefined)[] {
    return this.editing.priceSource;
  }
  get passenger(): OrganisationPassenger | undefined {
    return this.editing.passenger;
  }
  get isOnBusiness(): boolean {
    return this.editing.isOnBusiness;
  }
  get useExternalParams(): boolean {
    return this.editing.useExternalParams;
  }

  setup(
    config: FlightFillOrderConfigStatus,
    departure: string,
    priceSource: readonly (string | undefined)[],
    passenger: OrganisationPassenger,
    isOnBusiness: boolean,
    useExternalParams: boolean,
    lastDay = departure,
  ): void {
    this.editing = { config, departure, lastDay, priceSource, passenger, isOnBusiness, useExternalParams };
  }

  cleanup(): void {
    this.editing = nothing;
  }

  /** Called when the user has saved the passenger in the editor. */
  updatePassenger(passenger: OrganisationPassenger): void {
    this.changes.next({ ...passenger });
  }

  watchPassengerChange(): Observable<OrganisationPassenger> {
    return this.changes.asObservable();
  }
}
