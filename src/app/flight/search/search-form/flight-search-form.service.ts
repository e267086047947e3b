import { Injectable, computed, inject, linkedSignal, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { EMPTY, Observable, catchError, filter, finalize, map, of, switchMap, take, timeout } from 'rxjs';
import type { LinkLoginSearchParams } from '@app/approval/link-login-prepare.service';
import { CabinFilterOptions, type TravelType } from '@app/core/constants';
import { FlightOrderDataKeys } from '@app/core/constants/storage-keys';
import { ActionSheetService } from '@app/core/feedback/action-sheet.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { AuthService } from '@app/core/session/auth.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { GeoLocationService } from '@app/core/location/geo-location.service';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { injectToday } from '@app/shared/format/dates/inject-today';
import { todayAt } from '@app/shared/format/dates/day-at-place';
import type { KeyValueOption } from '@app/shared/format/key-value-option';
import { FlightAirportResourceService } from '@app/shared/resources/flight-airport-resource.service';
import { type AirportSelection, AirportSelectService } from '../airport-select.service';
import { FlightDatePickerService } from '@app/flight/shared/flight-date-picker.service';
import { FlightUrlsAndKeys } from '@app/flight/shared/flight-urls-and-keys';
import { type FlightPlace, fillPlaces, getErrorMessage, isCityDuplicate } from '@app/flight/shared/places';
import { currentTripDates } from '../trip-dates';

/** The values that the corporate and the government search form store for the next visit. */
export interface StoredSearch {
  departureAirport?: FlightPlace;
  arrivalAirport?: FlightPlace;
  isRoundTrip: boolean;
  pickedDays?: string[];
}

/** The sources of the form's first values. Each value shows as soon as it has loaded. */
interface FormStart {
  stored$: Observable<{ search: StoredSearch; cabin: KeyValueOption } | undefined>;
  /** The travel approval, if the user signed in with a link that contains one. */
  external$: Observable<LinkLoginSearchParams | null>;
  defaultPlaces: readonly FlightPlace[];
  /**
   * How long to look up the city of the device by its name, in milliseconds. Before that, the form waits up
   * to 5 seconds for the map and for the name.
   */
  cityLookUpLimit: number;
  /** Whether to ignore the city of the device if it is abroad. */
  isDomesticOnly?: boolean;
  /** Whether the form fills in a default place if the last search had no departure or no arrival. */
  fillsMissingPlaces?: boolean;
}

/** How long a search waits for the travel approval after a login by link, in milliseconds. */
const approvalLimitMs = 10_000;

/** State of the search form: places, dates and cabin. */
@Injectable() // provided by the page: each visit starts fresh
export class FlightSearchFormService {
  private readonly airports = inject(AirportSelectService);
  private readonly location = inject(GeoLocationService);
  private readonly router = inject(RouterService);
  private readonly pageData = inject(PageDataService);
  private readonly isLinkLogin$ = inject(AuthService).isLoginByToken.pipe(take(1));
  private readonly datePicker = inject(FlightDatePickerService);
  private readonly actionSheet = inject(ActionSheetService);
  private readonly toast = inject(ToastService);
  private readonly logger = getLogger(inject(FlightUrlsAndKeys).searchLogger);

  readonly departureAirport = signal<FlightPlace | undefined>(undefined);
  readonly arrivalAirport = signal<FlightPlace | undefined>(undefined);
  readonly isRoundTrip = signal(false);
  readonly cabin = signal<KeyValueOption>(CabinFilterOptions[0]);
  readonly isOnBusiness = signal(true);
  /** Whether places and dates come from the travel approval of a login by link. */
  readonly useExternalParams = signal(false);
  /** Whether the travel approval fixes the travel type. The form then hides the buttons for the type. */
  readonly isTypeFixed = signal(false);
  /**
   * Whether the user has chosen a travel type. The buttons for it then stay, even if a travel approval that
   * fixes the type loads later.
   */
  readonly hasChosenType = signal(false);
  /**
   * Whether the form still waits for the travel approval of a login by link. A search before it has loaded
   * wouldn't be for the approved trip.
   */
  readonly awaitsApproval = signal(false);
  private readonly isFilling = signal(true);
  /**
   * Whether the departure and the arrival are both domestic. While the form is still loading, a missing place
   * counts as domestic, too.
   */
  readonly isDomestic = computed(() =>
    [this.departureAirport(), this.arrivalAirport()].every(place =>
      place ? !!place.wasDomestic : this.isFilling(),
    ),
  );
  private readonly findToday = () => todayAt(this.departureAirport());
  readonly today = injectToday(this.findToday);
  /**
   * The travel dates. If one of them has passed, both are replaced: after midnight, or because a place in
   * another time zone was chosen.
   */
  readonly pickedDays = linkedSignal<string, readonly string[]>({
    source: this.today,
    computation: (today, previous) => {
      const days = previous?.value ?? [];
      return days.some(day => day < today) ? currentTripDates(days, today) : days;
    },
  });
  private hasSearched = false;
  /**
   * Whether the user has changed the form. If a travel approval loads after that, its places and dates aren't
   * filled in.
   */
  private isTouched = false;

  /**
   * Emits each place that the user has chosen on the airport page, after the form has filled it in. The form
   * refuses a place if departure and arrival would be the same city. Such a place is emitted, too.
   */
  readonly fillChosenPlaces$: Observable<AirportSelection> = this.airports.watchSelection().pipe(
    map(selection => {
      this.choose(selection);
      return selection;
    }),
    takeUntilDestroyed(),
  );

  constructor() {
    // Loads the airports early, so that the airport page and the search find them.
    inject(FlightAirportResourceService).getAllAirports().pipe(take(1), takeUntilDestroyed()).subscribe();
  }

  /**
   * Returns the message about missing fields, or an empty text if none is missing. After this call, the form
   * no longer fills in the city of the device or the places of a travel approval.
   */
  checkBeforeSearch(): string {
    this.hasSearched = true;
    return getErrorMessage(
      this.departureAirport(),
      this.arrivalAirport(),
      this.isRoundTrip(),
      this.pickedDays(),
    );
  }

  /**
   * Called whenever the search form shows. If the user has come from a booking form to search again with
   * another travel type, the search form takes over this type.
   */
  willEnter(): void {
    this.pageData
      .take<TravelType>(FlightOrderDataKeys.travelType)
      .subscribe(type => this.chooseType(type === 'OnBusiness'));
  }

  /** Sets the default travel type, unless the user has chosen one. */
  setDefaultType(isOnBusiness: boolean): void {
    if (!this.hasChosenType()) this.isOnBusiness.set(isOnBusiness);
  }

  chooseType(isOnBusiness: boolean): void {
    this.isTouched = true;
    this.hasChosenType.set(true);
    this.isOnBusiness.set(isOnBusiness);
    // A private trip needs no travel approval.
    if (!isOnBusiness) this.awaitsApproval.set(false);
  }

  setPlaces(departure?: FlightPlace, arrival?: FlightPlace): void {
    this.departureAirport.set(departure);
    this.arrivalAirport.set(arrival);
  }

  /**
   * Fills the form with the last search at once. The travel approval and the city of the device load later.
   * They don't replace what the user has chosen meanwhile.
   */
  load({
    stored$,
    external$,
    defaultPlaces,
    cityLookUpLimit,
    isDomesticOnly,
    fillsMissingPlaces,
  }: FormStart): void {
    const [isRoundTrip, cabin] = [this.isRoundTrip(), this.cabin()];
    stored$.subscribe(stored => {
      if (stored) {
        this.setPlaces(stored.search.departureAirport, stored.search.arrivalAirport);
        this.isRoundTrip.set(stored.search.isRoundTrip);
        this.cabin.set(stored.cabin);
      }
      this.pickedDays.set(currentTripDates(stored?.search.pickedDays, this.findToday()));
      const isIncomplete = !this.departureAirport() || !this.arrivalAirport();
      if (isIncomplete && (!stored || fillsMissingPlaces))
        this.fillPlaces(defaultPlaces, cityLookUpLimit, isDomesticOnly);
      this.isFilling.set(false);
      const approval$ = external$.pipe(
        take(1),
        timeout({ first: approvalLimitMs, with: () => EMPTY }),
        finalize(() => this.awaitsApproval.set(false)),
      );
      const approvalSubscription = approval$.subscribe(params => {
        if (!params?.useExternalParams || this.hasSearched) return;
        this.useExternalParams.set(true);
        this.isTypeFixed.set(params.fixesTravelType);
        if (this.isTouched) return;
        this.takeExternalParams(params);
        // The form now shows the places and dates of the travel approval. The cabin, and whether it is a
        // round trip, still come from the last search. Both are reset, unless the user has just changed them.
        if (this.isRoundTrip() === stored?.search.isRoundTrip) this.isRoundTrip.set(isRoundTrip);
        if (this.cabin() === stored?.cabin) this.cabin.set(cabin);
      });
      this.isLinkLogin$.subscribe(isLinkLogin =>
        this.awaitsApproval.set(isLinkLogin && !approvalSubscription.closed),
      );
    });
  }

  private takeExternalParams(params: LinkLoginSearchParams): void {
    this.setPlaces(params.departureAirport ?? undefined, params.arrivalAirport ?? undefined);
    this.pickedDays.set(params.pickedDays);
  }

  /** Shows the default places at once. If the city of the device is found, it replaces one of them. */
  private fillPlaces(
    defaults: readonly FlightPlace[],
    cityLookUpLimit: number,
    isDomesticOnly = false,
  ): void {
    const chosen = { departure: this.departureAirport(), arrival: this.arrivalAirport() };
    const fill = (located?: FlightPlace) => {
      const { departure, arrival } = fillPlaces(chosen, located, defaults);
      this.setPlaces(departure, arrival);
    };
    fill();
    this.cityOfDevice(cityLookUpLimit).subscribe(located => {
      if (!located || (isDomesticOnly && !located.wasDomestic)) return;
      if (!this.isTouched && !this.hasSearched && !this.useExternalParams()) fill(located);
    });
  }

  pickAirport(isDeparture: boolean): void {
    this.logger.info('selectAirport', isDeparture);
    this.airports.isDeparture = isDeparture;
    void this.router.push('airports');
  }

  switchAirports(): void {
    this.logger.info('switchAirports');
    // While a travel approval is loading, swapping the places doesn't count as a change by the user. The form
    // then still fills in the places of the approval.
    this.isTouched ||= !this.awaitsApproval();
    this.setPlaces(this.arrivalAirport(), this.departureAirport());
  }

  async pickDates(): Promise<void> {
    const today = this.findToday();
    const days = await this.datePicker.pickTrip(this.pickedDays(), this.isRoundTrip(), { today });
    if (!days.length) return;
    this.isTouched = true;
    this.pickedDays.set(days);
  }

  async pickCabin(options: readonly KeyValueOption[]): Promise<void> {
    const choose = (cabin: KeyValueOption) => this.cabin.set(cabin);
    await this.actionSheet.present(options, choose, '请选择舱位', 'action-sheet-color', this.cabin().value);
  }

  private choose({ airport, isDeparture }: AirportSelection): void {
    const isRefused = isCityDuplicate(airport, this.departureAirport(), this.arrivalAirport(), isDeparture);
    this.logger.info('setSelectedAirport', isDeparture, airport, isRefused);
    if (isRefused) {
      // Waits until the airport page has closed, since each change of page closes toasts.
      setTimeout(() => void this.toast.showSingleToast('不能选择同一个城市或机场'), 500);
    } else {
      this.isTouched = true;
      (isDeparture ? this.departureAirport : this.arrivalAirport).set(airport);
    }
  }

  /** Emits the city in which the device is, or `undefined` if a step fails or takes too long. */
  private cityOfDevice(cityLookUpLimit: number): Observable<FlightPlace | undefined> {
    return this.location.watchMapIsReady().pipe(
      filter(Boolean),
      timeout({ first: 2000 }),
      take(1),
      switchMap(() => this.location.getCityByIp().pipe(timeout({ first: 3000 }), take(1))),
      switchMap(name =>
        name
          ? this.airports.searchCityByName(name).pipe(timeout({ first: cityLookUpLimit }), take(1))
          : of(undefined),
      ),
      map(city => city && { ...city, isCity: true }),
      catchError(() => of(undefined)),
    );
  }
}
