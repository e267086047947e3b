import { Injectable, computed, inject, signal } from '@angular/core';
import { EMPTY, type Observable, defer, map } from 'rxjs';
import { StorageService } from '@app/core/session/storage.service';
import type { OptionalApproval } from '@app/approval/optional-approval';
import { TravellerSelection } from '@app/booking/traveller-selection';
import { addTravellerCacheKey, gpSkAddTravellerCacheKey } from '@app/core/constants/storage-keys';
import type {
  FlightPassenger,
  GpSkFlightPassenger,
  OrganisationPassenger,
} from '../../shared/booking-records';
import type { FlightRouteInfo } from '../../shared/flight-records';
import type { ReplacedBooking } from '../../shared/order-records';
import { type CachedBooking, peopleOf, withAttempt } from './cached-bookings';
import { type PassengerContext, passengerCountsOf } from '../passenger-rules';

export interface FillOrderContext extends PassengerContext {
  readonly isOnBusiness: boolean;
  /** The travellers come from the approval sheet of a link login. */
  readonly useExternalParams: boolean;
  /** Free to be used: passengers whom it names start with it. */
  readonly optionalApproval?: OptionalApproval;
  /** The booking in whose place this one comes. */
  readonly replaced?: ReplacedBooking;
}

/** Of either kind, whose records have most fields in common. */
export type CachedPassenger = OrganisationPassenger & GpSkFlightPassenger;

const noVisit: FillOrderContext = {
  departureDate: '',
  lastDay: '',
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

  readonly context = this.currentVisit.asReadonly();
  readonly selectedPassengers = this.selection.list;
  readonly changed$ = this.selection.changed$;
  /** Whoever may not book for others flies, and nobody else. */
  readonly isSelfBookingOnly = computed(() => {
    const { config, isOnBusiness, useExternalParams } = this.context();
    const isOpen = useExternalParams && this.isSheetForAll;
    return isOnBusiness && !isOpen && !config.canBookingForOthers;
  });
  readonly counts = computed(() => passengerCountsOf(this.selectedPassengers()));

  /** An approval sheet lets everybody book for all its travellers. */
  protected readonly isSheetForAll: boolean = false;
  /** Holds the latest attempts of the line. */
  protected abstract readonly cacheKey: string;
  /** A passenger whom this or another line of the user has kept, as this line knows them. */
  protected abstract adopt(kept: CachedPassenger): Passenger;
  /** The passenger with kinds and texts that fit this visit. */
  protected abstract check(passenger: Passenger): Passenger;
  abstract isAllPassengerOk(): boolean;

  /** Adds those who fly without being asked. */
  addFirst(_userId: string): Observable<unknown> {
    return EMPTY;
  }

  setup(context: FillOrderContext): void {
    this.currentVisit.set(context);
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

  /** Keeps who is about to fly, for a booking that replaces this one. */
  async cacheTravellers(trips: readonly FlightRouteInfo[]): Promise<void> {
    const passengers = this.selectedPassengers();
    await this.storage.saveValue(
      this.cacheKey,
      withAttempt(await this.keptIn(this.cacheKey), trips, passengers),
    );
  }

  /** Brings back the people of an order, as they stand towards this trip. */
  loadCacheTraveller(order: ReplacedBooking): Observable<void> {
    // A government user's private trip is booked on one page, and replaced on another.
    return defer(() =>
      Promise.all([addTravellerCacheKey, gpSkAddTravellerCacheKey].map(key => this.keptIn(key))),
    ).pipe(
      map(kept => {
        // Colleagues can't travel on a private trip, nor private travellers on business.
        const { isOnBusiness } = this.context();
        const fitting = peopleOf(order, kept.flat()).filter(
          ({ wasEmployee }) => wasEmployee === isOnBusiness,
        );
        this.selection.set(fitting.map(passenger => this.check(this.adopt(passenger))));
      }),
    );
  }

  private async keptIn(key: string): Promise<CachedBooking<CachedPassenger>[]> {
    const kept = (await this.storage.getValue<CachedBooking<CachedPassenger>[]>(key)) ?? [];
    // Earlier versions kept the passengers of the last attempt alone.
    return kept.filter(({ flights }) => flights);
  }
}
