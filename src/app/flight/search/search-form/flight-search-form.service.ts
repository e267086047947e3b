import { Injectable, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ModalController } from '@app/core/feedback/overlay-controllers';
import { Observable, catchError, filter, map, of, switchMap, take, timeout } from 'rxjs';
import type { LinkLoginSearchParams } from '@app/approval/link-login-prepare.service';
import { CabinFilterOptions } from '@app/core/constants';
import { ActionSheetService } from '@app/core/feedback/action-sheet.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { GeoLocationService } from '@app/core/location/geo-location.service';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { FlightCalendarOptionsUtils } from '@app/shared/format/dates/calendar-options-utils';
import type { KeyValueOption } from '@app/shared/format/key-value-option';
import { OrvoCalendarComponent } from '@app/shared/ui/orvo-calendar/orvo-calendar.component';
import { type AirportSelection, AirportSelectService } from '../airport-select.service';
import { type FlightPlace, fillPlaces, getErrorMessage, isCityDuplicate } from '@app/flight/shared/places';
import { defaultTripDates, keptTripDates } from '../trip-dates';

/** What both search forms keep for the next visit. */
export interface StoredSearch {
  departureAirport?: FlightPlace;
  arrivalAirport?: FlightPlace;
  isRoundTrip: boolean;
  pickedDays?: string[];
}

/** Places, dates and cabin of a search while they are being chosen. */
@Injectable() // provided by the page: each visit starts fresh
export class FlightSearchFormService {
  private readonly airports = inject(AirportSelectService);
  private readonly location = inject(GeoLocationService);
  private readonly router = inject(RouterService);
  private readonly modals = inject(ModalController);
  private readonly actionSheet = inject(ActionSheetService);
  private readonly toast = inject(ToastService);
  private readonly logger = getLogger('FlightSearchForm');

  readonly departureAirport = signal<FlightPlace | undefined>(undefined);
  readonly arrivalAirport = signal<FlightPlace | undefined>(undefined);
  readonly isRoundTrip = signal(false);
  readonly pickedDays = signal<readonly string[]>([]);
  readonly cabin = signal<KeyValueOption>(CabinFilterOptions[0]);
  readonly isOnBusiness = signal(true);
  /** The places and dates are those of the application behind a link login. */
  readonly useExternalParams = signal(false);
  readonly isDomestic = computed(
    () => !!this.departureAirport()?.wasDomestic && !!this.arrivalAirport()?.wasDomestic,
  );
  private hasSearched = false;

  /** Tells of each choice after it was taken or refused. */
  readonly chosen$: Observable<AirportSelection> = this.airports.watchSelection().pipe(
    map(selection => {
      this.choose(selection);
      return selection;
    }),
    takeUntilDestroyed(),
  );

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

  setPlaces(departure?: FlightPlace, arrival?: FlightPlace): void {
    this.departureAirport.set(departure);
    this.arrivalAirport.set(arrival);
  }

  restore(stored: StoredSearch): void {
    this.setPlaces(stored.departureAirport, stored.arrivalAirport);
    this.isRoundTrip.set(stored.isRoundTrip);
    this.pickedDays.set(keptTripDates(stored.pickedDays));
  }

  takeExternalParams(params: LinkLoginSearchParams): void {
    this.setPlaces(params.departureAirport ?? undefined, params.arrivalAirport ?? undefined);
    this.pickedDays.set(params.pickedDays);
    this.useExternalParams.set(true);
  }

  setDefaultDates(): void {
    this.pickedDays.set(defaultTripDates());
  }

  /** Leaves alone what the user chooses while the answer is on its way. */
  fillByLocation(defaults: readonly FlightPlace[], searchLimit: number): void {
    this.cityOfDevice(searchLimit).subscribe(located => {
      if (this.hasSearched) return;
      const chosen = { departure: this.departureAirport(), arrival: this.arrivalAirport() };
      const { departure, arrival } = fillPlaces(chosen, located, defaults);
      this.setPlaces(departure, arrival);
    });
  }

  pickAirport(isDeparture: boolean): void {
    this.airports.isDeparture = isDeparture;
    void this.router.push('airports');
  }

  switchAirports(): void {
    this.logger.info('switchAirports');
    this.setPlaces(this.arrivalAirport(), this.departureAirport());
  }

  async pickDates(): Promise<void> {
    const options = {
      ...FlightCalendarOptionsUtils.prepareCalendarOptions(this.pickedDays(), this.isRoundTrip()),
      isModal: true,
    };
    const modal = await this.modals.create({ component: OrvoCalendarComponent, componentProps: { options } });
    await modal.present();
    const { data } = await modal.onDidDismiss<{ days: string[] }>();
    if (data?.days.length) this.pickedDays.set(data.days);
  }

  async pickCabin(options: readonly KeyValueOption[]): Promise<void> {
    const choose = (cabin: KeyValueOption) => this.cabin.set(cabin);
    await this.actionSheet.present(options, choose, '请选择舱位', 'action-sheet-color');
  }

  private choose({ airport, isDeparture }: AirportSelection): void {
    const isRefused = isCityDuplicate(airport, this.departureAirport(), this.arrivalAirport(), isDeparture);
    this.logger.info('setSelectedAirport', isDeparture, airport, isRefused);
    if (isRefused) {
      // The picker is still sliding away, and each change of page closes toasts.
      setTimeout(() => void this.toast.showSingleToast('不能选择同一个城市或机场'), 500);
    } else {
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
