import { DestroyRef, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import {
  type Observable,
  Subject,
  catchError,
  filter,
  map,
  of,
  shareReplay,
  switchMap,
  takeUntil,
} from 'rxjs';
import { ToastService } from '@app/core/feedback/toast.service';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import type { CommonFlightPassenger, PassengerListItem } from '../../booking-records';
import { PassengerDocHttpService } from '../../passenger-doc-http.service';
import { CommonFlightPassengerService } from '../common-flight-passenger.service';
import { buildFlightPassenger, checkFlightPassenger } from '../passenger-rules';
import { type Journey, allowedDocsOf, docRequirementsAbroad } from '../doc-requirements';

export interface ChosenPassenger extends PassengerListItem {
  /** The passenger's data. Undefined until they have loaded. */
  record?: CommonFlightPassenger;
}

const idOf = ({ employeeId, travellerId }: CommonFlightPassenger) => employeeId || travellerId;

/** The chosen passengers of a booking form and their data. Must be created in an injection context. */
export class ChosenPassengers {
  private readonly logger = getLogger('CommonFlightPassengersComponent');
  private readonly service = inject(CommonFlightPassengerService);
  private readonly docs = inject(PassengerDocHttpService);
  private readonly toast = inject(ToastService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly chosen = signal<readonly ChosenPassenger[]>([]);
  private readonly changes = new Subject<void>();
  private readonly removed = new Subject<string>();
  /**
   * The requests for the allowed document types, by nationality. Passengers of the same nationality share
   * one.
   */
  private readonly allowedDocTypes = new Map<string, Observable<string[] | undefined>>();

  /**
   * The chosen passengers. `checkResult` names what is missing or wrong in a passenger's data, such as the
   * birthday, or a project that the organisation requires.
   */
  readonly list = computed<readonly ChosenPassenger[]>(() => {
    const { departureDate, lastDay } = this.journey();
    const config = this.service.getConfig();
    return this.chosen().map(passenger => ({
      ...passenger,
      checkResult: passenger.record && checkFlightPassenger(passenger.record, departureDate, config, lastDay),
    }));
  });
  readonly ids = computed(() => this.chosen().map(({ passengerId }) => passengerId));
  /** The data of the passengers that have already loaded. */
  readonly records = computed(() => this.chosen().flatMap(({ record }) => record ?? []));
  /** Emits the data of the chosen passengers after each change. Leaves out data that are still loading. */
  readonly changed$ = this.changes.pipe(map(() => this.records()));

  constructor(private readonly journey: () => Journey) {}

  add(passengers: readonly PassengerListItem[]): void {
    for (const passenger of passengers) {
      if (this.ids().includes(passenger.passengerId)) continue;
      this.chosen.update(list => [...list, passenger]);
      this.load(passenger);
    }
  }

  remove(id: string): void {
    this.removed.next(id);
    this.chosen.update(list => list.filter(({ passengerId }) => passengerId !== id));
    this.changes.next();
  }

  /**
   * Replaces the data of a chosen passenger. Ignores passengers whom the user has removed from the booking.
   */
  replace(record: CommonFlightPassenger): void {
    const id = idOf(record);
    this.chosen.update(list =>
      list.map(passenger => (passenger.passengerId === id ? { ...passenger, record } : passenger)),
    );
    this.changes.next();
  }

  private load({ passengerId, origin }: PassengerListItem): void {
    const isEmployee = origin === 'employee';
    const person$: Observable<Parameters<typeof buildFlightPassenger>[1]> = isEmployee
      ? this.service.getEmployeeById(passengerId)
      : this.service.getFrequentTravellerById(passengerId);
    const passengerRemoved$ = this.removed.pipe(filter(id => id === passengerId));
    const record$ = person$.pipe(
      switchMap(person =>
        this.allowedKinds(person.nationality || '').pipe(
          map(kinds => {
            const journey = this.journey();
            const docRequirements = docRequirementsAbroad(journey, kinds);
            return buildFlightPassenger(isEmployee, person, journey.departureDate, docRequirements);
          }),
        ),
      ),
    );
    record$.pipe(takeUntil(passengerRemoved$), takeUntilDestroyed(this.destroyRef)).subscribe({
      next: record => this.replace(record),
      error: (error: unknown) => {
        this.logger.warn('load', error);
        void this.toast.showToast('获取乘客信息失败，请重试!');
        this.remove(passengerId);
      },
    });
  }

  /**
   * Loads the document types that passengers of this nationality may use. Undefined if they are unknown; the
   * passenger then needs a passport.
   */
  private allowedKinds(passengerCountryCode: string): Observable<string[] | undefined> {
    const cachedKinds$ = this.allowedDocTypes.get(passengerCountryCode);
    if (cachedKinds$) return cachedKinds$;
    const request = { routes: [...this.journey().routes], passengerCountryCode };
    const kinds$ = this.docs.getPassengerAvailableDocs(request, undefined, skipErrorPopup()).pipe(
      map(allowedDocsOf),
      catchError((error: unknown) => {
        this.logger.warn('getPassengerAvailableDocs', error);
        this.allowedDocTypes.delete(passengerCountryCode);
        return of(undefined);
      }),
      shareReplay(1),
    );
    this.allowedDocTypes.set(passengerCountryCode, kinds$);
    return kinds$;
  }
}
