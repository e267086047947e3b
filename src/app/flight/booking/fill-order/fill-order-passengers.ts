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
  /** Whether the booking must be for the travellers of a travel approval. */
  readonly useExternalParams: boolean;
  /**
   * A travel approval that the booking may use, but needn't. It is preselected for the passengers whom it
   * names.
   */
  readonly optionalApproval?: OptionalApproval;
  /**
   * An earlier booking whose fare was no longer available: the user now books other flights for the same
   * passengers.
   */
  readonly replaced?: ReplacedBooking;
}

/**
 * A passenger whom an earlier booking form has stored on the device. The form was either that of an
 * organisation's booking or that of a government user's private trip; the type has the fields of both.
 */
export type CachedPassenger = OrganisationPassenger & GpSkFlightPassenger;

const emptyContext: FillOrderContext = {
  departureDate: '',
  lastDay: '',
  priceSources: [],
  config: {},
  isOnBusiness: true,
  useExternalParams: false,
};

/**
 * The passengers of a booking form. The routes provide this service, so each open form has its own
 * passengers: two tabs of the tab bar may each show a form.
 */
@Injectable()
export abstract class FillOrderPassengers<Passenger extends FlightPassenger = FlightPassenger> {
  private readonly storage = inject(StorageService);
  protected readonly selection = new TravellerSelection<Passenger>();
  private readonly currentContext = signal(emptyContext);

  readonly context = this.currentContext.asReadonly();
  readonly selectedPassengers = this.selection.list;
  readonly changed$ = this.selection.changed$;
  /**
   * Whether users may book only for themselves. This is so on business trips if they have no right to book
   * for others, unless the travel approval in their sign-in link gives it to them (`approvalLetsBookForOthers`).
   */
  readonly isSelfBookingOnly = computed(() => {
    const { config, isOnBusiness, useExternalParams } = this.context();
    const isOpen = useExternalParams && this.approvalLetsBookForOthers;
    return isOnBusiness && !isOpen && !config.canBookingForOthers;
  });
  readonly counts = computed(() => passengerCountsOf(this.selectedPassengers()));

  /**
   * Whether users without the right to book for others may still book for all travellers of their travel
   * approval.
   */
  protected readonly approvalLetsBookForOthers: boolean = false;
  /** Storage key of the passengers in the latest orders, including failed orders. */
  protected abstract readonly cacheKey: string;
  /**
   * Converts a passenger whom the user entered in an earlier booking form. That form may have been for
   * another kind of trip, with other fields.
   */
  protected abstract adopt(kept: CachedPassenger): Passenger;
  /**
   * Returns the passenger with the fare type for this trip (adult, child or infant), and with error texts
   * about missing or wrong data.
   */
  protected abstract check(passenger: Passenger): Passenger;
  abstract isAllPassengerOk(): boolean;

  /** Does nothing here. `OrganisationPassengers` overrides it to select the user as the first passenger. */
  addUserIfNeeded(_userId: string): Observable<unknown> {
    return EMPTY;
  }

  setup(context: FillOrderContext): void {
    this.currentContext.set(context);
  }

  cleanup(): void {
    this.selection.clear();
    this.currentContext.set(emptyContext);
  }

  removePassenger(index: number): void {
    this.selection.remove(index);
  }

  removeUnSuportPassengers(type: string): void {
    this.selection.set(this.selectedPassengers().filter(({ passengerType }) => passengerType !== type));
  }

  /**
   * Stores the passengers when the order is sent. If its fare is no longer available, the next booking form
   * selects the same passengers again.
   */
  async cacheTravellers(flightRoutes: readonly FlightRouteInfo[]): Promise<void> {
    const passengers = this.selectedPassengers();
    await this.storage.saveValue(
      this.cacheKey,
      withAttempt(await this.keptIn(this.cacheKey), flightRoutes, passengers),
    );
  }

  /** Selects the same passengers as in `order`, an earlier booking that failed because its fare was gone. */
  loadCacheTraveller(order: ReplacedBooking): Observable<void> {
    // The passengers of the failed booking `order` are stored under one of two keys: the form for private
    // trips of government users has its own key.
    return defer(() =>
      Promise.all([addTravellerCacheKey, gpSkAddTravellerCacheKey].map(key => this.keptIn(key))),
    ).pipe(
      map(kept => {
        // Only colleagues can go on a business trip, and only travellers on a private trip.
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
    // Drops what earlier versions of the app stored: passengers without their flights.
    return kept.filter(({ flights }) => flights);
  }
}
