import { Injectable, computed, inject, signal } from '@angular/core';
import { EMPTY, type Observable, defer, map } from 'rxjs';
import { StorageService } from '@app/core/session/storage.service';
import { TravellerSelection } from '@app/booking/traveller-selection';
import type { FlightPassenger } from '../../shared/booking-records';
import { type PassengerVisit, passengerCountsOf } from '../passenger-rules';

export interface FillOrderVisit extends PassengerVisit {
  readonly isOnBusiness: boolean;
  /** The travellers come from the approval sheet of a link login. */
  readonly useExternalParams: boolean;
}

const noVisit: FillOrderVisit = {
  departureDate: '',
  priceSources: [],
  config: {},
  isOnBusiness: true,
  useExternalParams: false,
};

/** Who flies, in the fill order of any line. Each route tree has its own: two fill orders may be open in two tabs. */
@Injectable()
export abstract class FillOrderPassengers<Passenger extends FlightPassenger = FlightPassenger> {
  private readonly storage = inject(StorageService);
  protected readonly selection = new TravellerSelection<Passenger>();
  private readonly currentVisit = signal(noVisit);

  readonly visit = this.currentVisit.asReadonly();
  readonly selectedPassengers = this.selection.list;
  readonly changed$ = this.selection.changed$;
  /** Whoever may not book for others flies, and nobody else. */
  readonly isForSelfAlone = computed(() => {
    const { config, isOnBusiness, useExternalParams } = this.visit();
    const isOpen = useExternalParams && this.isSheetForAll;
    return isOnBusiness && !isOpen && !config.canBookingForOthers;
  });
  readonly counts = computed(() => passengerCountsOf(this.selectedPassengers()));

  /** An approval sheet lets everybody book for all its travellers. */
  protected readonly isSheetForAll: boolean = false;
  /** Holds the passengers of the last attempt. */
  protected abstract readonly cacheKey: string;
  /** The passenger with kinds and texts that fit this visit. */
  protected abstract check(passenger: Passenger): Passenger;
  abstract isAllPassengerOk(): boolean;

  /** Adds those who fly without being asked. */
  addFirst(_userId: string): Observable<unknown> {
    return EMPTY;
  }

  setup(visit: FillOrderVisit): void {
    this.currentVisit.set(visit);
  }

  cleanup(): void {
    this.selection.clear();
    this.currentVisit.set(noVisit);
  }

  removePassenger(index: number): void {
    this.selection.remove(index);
  }

  removeUnSuportPassengers(type: string): void {
    this.selection.set(this.selectedPassengers().filter(({ passengerType }) => passengerType !== type));
  }

  cacheTravellers(): void {
    void this.storage.saveValue(this.cacheKey, this.selectedPassengers());
  }

  /** Brings back whom the last attempt was for, as they stand towards this trip. */
  loadCacheTraveller(): Observable<void> {
    return defer(() => this.storage.getValue<Passenger[]>(this.cacheKey)).pipe(
      map(cached => {
        // Colleagues can't travel on a private trip, nor private travellers on business.
        const { isOnBusiness } = this.visit();
        const fitting = (cached ?? []).filter(({ wasEmployee }) => wasEmployee === isOnBusiness);
        this.selection.set(fitting.map(passenger => this.check(passenger)));
      }),
    );
  }
}
