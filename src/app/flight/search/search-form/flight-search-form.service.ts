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
import { FlightLineConfig } from '@app/flight/shared/flight-line-config';
import { type FlightPlace, fillPlaces, getErrorMessage, isCityDuplicate } from '@app/flight/shared/places';
import { keptTripDates } from '../trip-dates';

/** What both search forms keep for the next visit. */
export interface StoredSearch {
  departureAirport?: FlightPlace;
  arrivalAirport?: FlightPlace;
  isRoundTrip: boolean;
  pickedDays?: string[];
}

/** What a form starts with, each as soon as it is known. */
interface FormStart {
  stored$: Observable<{ search: StoredSearch; cabin: KeyValueOption } | undefined>;
  /** The application behind a link login. */
  external$: Observable<LinkLoginSearchParams | null>;
  defaultPlaces: readonly FlightPlace[];
  /** Milliseconds for finding the city where the device is. */
  searchLimit: number;
  /** A device abroad gives no place. */
  isDomesticOnly?: boolean;
  /** Usual places stand in also for those that the last search has lost. */
  fillsGaps?: boolean;
}

/** So long a search may be held back for the application of a link login. */
const applicationLimit = 10_000;

/** Places, dates and cabin of a search while they are being chosen. */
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
  private readonly logger = getLogger(inject(FlightLineConfig).searchLogger);

  readonly departureAirport = signal<FlightPlace | undefined>(undefined);
  readonly arrivalAirport = signal<FlightPlace | undefined>(undefined);
  readonly isRoundTrip = signal(false);
  readonly cabin = signal<KeyValueOption>(CabinFilterOptions[0]);
  readonly isOnBusiness = signal(true);
  /** The places and dates are those of the application behind a link login. */
  readonly useExternalParams = signal(false);
  /** The application has answered who pays. */
  readonly isTypeFixed = signal(false);
  /** Who pays stays open to whoever has chosen it, though an application comes late. */
  readonly hasChosenType = signal(false);
  /** Until the application behind a link login is known, a search would be for another trip. */
  readonly awaitsApplication = signal(false);
  private readonly isFilling = signal(true);
  /** A place that is missing may be abroad, but not while the form is still being filled. */
  readonly isDomestic = computed(() =>
    [this.departureAirport(), this.arrivalAirport()].every(place =>
      place ? !!place.wasDomestic : this.isFilling(),
    ),
  );
  private readonly findToday = () => todayAt(this.departureAirport());
  readonly today = injectToday(this.findToday);
  /** Days that pass meanwhile, overnight or with places elsewhere, give way to others. */
  readonly pickedDays = linkedSignal<string, readonly string[]>({
    source: this.today,
    computation: (today, previous) => {
      const days = previous?.value ?? [];
      return days.some(day => day < today) ? keptTripDates(days, today) : days;
    },
  });
  private hasSearched = false;
  /** The user has chosen something that the application would replace. */
  private isTouched = false;

  /** Tells of each choice after it was taken or refused. */
  readonly chosen$: Observable<AirportSelection> = this.airports.watchSelection().pipe(
    map(selection => {
      this.choose(selection);
      return selection;
    }),
    takeUntilDestroyed(),
  );

  constructor() {
    // The picker and the search find the airports in hand.
    inject(FlightAirportResourceService).getAllAirports().pipe(take(1), takeUntilDestroyed()).subscribe();
  }

  /** The first message for the user, if anything is missing; afterwards the places belong to the user. */
  startSearch(): string {
    this.hasSearched = true;
    return getErrorMessage(
      this.departureAirport(),
      this.arrivalAirport(),
      this.isRoundTrip(),
      this.pickedDays(),
    );
  }

  /** Whenever the form comes into view: a booking without a list to go back to may have left the kind of trip. */
  willEnter(): void {
    this.pageData
      .take<TravelType>(FlightOrderDataKeys.travelType)
      .subscribe(type => this.chooseType(type === 'OnBusiness'));
  }

  /** The usual kind of trip, unless the user has chosen. */
  useType(isOnBusiness: boolean): void {
    if (!this.hasChosenType()) this.isOnBusiness.set(isOnBusiness);
  }

  chooseType(isOnBusiness: boolean): void {
    this.isTouched = true;
    this.hasChosenType.set(true);
    this.isOnBusiness.set(isOnBusiness);
    // A private trip has no application to wait for.
    if (!isOnBusiness) this.awaitsApplication.set(false);
  }

  setPlaces(departure?: FlightPlace, arrival?: FlightPlace): void {
    this.departureAirport.set(departure);
    this.arrivalAirport.set(arrival);
  }

  /** The last search shows at once; answers from the network never replace what the user chose meanwhile. */
  load({ stored$, external$, defaultPlaces, searchLimit, isDomesticOnly, fillsGaps }: FormStart): void {
    const [isRoundTrip, cabin] = [this.isRoundTrip(), this.cabin()];
    stored$.subscribe(stored => {
      if (stored) {
        this.setPlaces(stored.search.departureAirport, stored.search.arrivalAirport);
        this.isRoundTrip.set(stored.search.isRoundTrip);
        this.cabin.set(stored.cabin);
      }
      this.pickedDays.set(keptTripDates(stored?.search.pickedDays, this.findToday()));
      const isIncomplete = !this.departureAirport() || !this.arrivalAirport();
      if (isIncomplete && (!stored || fillsGaps)) this.fillPlaces(defaultPlaces, searchLimit, isDomesticOnly);
      this.isFilling.set(false);
      const application$ = external$.pipe(
        take(1),
        timeout({ first: applicationLimit, with: () => EMPTY }),
        finalize(() => this.awaitsApplication.set(false)),
      );
      const asked = application$.subscribe(params => {
        if (!params?.useExternalParams || this.hasSearched) return;
        this.useExternalParams.set(true);
        this.isTypeFixed.set(params.staysOnBusiness);
        if (this.isTouched) return;
        this.takeExternalParams(params);
        // Nothing of the last search belongs to the application, but what the user has changed stays.
        if (this.isRoundTrip() === stored?.search.isRoundTrip) this.isRoundTrip.set(isRoundTrip);
        if (this.cabin() === stored?.cabin) this.cabin.set(cabin);
      });
      this.isLinkLogin$.subscribe(isLinkLogin => this.awaitsApplication.set(isLinkLogin && !asked.closed));
    });
  }

  private takeExternalParams(params: LinkLoginSearchParams): void {
    this.setPlaces(params.departureAirport ?? undefined, params.arrivalAirport ?? undefined);
    this.pickedDays.set(params.pickedDays);
  }

  /** Usual places stand there at once, so that nobody waits; the city of the device replaces them if it is found. */
  private fillPlaces(defaults: readonly FlightPlace[], searchLimit: number, isDomesticOnly = false): void {
    const chosen = { departure: this.departureAirport(), arrival: this.arrivalAirport() };
    const fill = (located?: FlightPlace) => {
      const { departure, arrival } = fillPlaces(chosen, located, defaults);
      this.setPlaces(departure, arrival);
    };
    fill();
    this.cityOfDevice(searchLimit).subscribe(located => {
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
    // Places that are about to give way were not chosen.
    this.isTouched ||= !this.awaitsApplication();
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
      // The picker is still sliding away, and each change of page closes toasts.
      setTimeout(() => void this.toast.showSingleToast('不能选择同一个城市或机场'), 500);
    } else {
      this.isTouched = true;
      (isDeparture ? this.departureAirport : this.arrivalAirport).set(airport);
    }
  }

  /** Nothing when any step fails or takes too long. */
  private cityOfDevice(searchLimit: number): Observable<FlightPlace | undefined> {
    return this.location.watchMapIsReady().pipe(
      filter(Boolean),
      timeout({ first: 2000 }),
      take(1),
      switchMap(() => this.location.getCityByIp().pipe(timeout({ first: 3000 }), take(1))),
      switchMap(name =>
        name
          ? this.airports.searchCityByName(name).pipe(timeout({ first: searchLimit }), take(1))
          : of(undefined),
      ),
      map(city => city && { ...city, isCity: true }),
      catchError(() => of(undefined)),
    );
  }
}
