import { Injectable, computed, effect, inject, signal } from '@angular/core';
import { catchError, firstValueFrom, map, of, switchMap, take } from 'rxjs';
import { FlightLinkLoginPrepareService } from '@app/approval/link-login-prepare.service';
import { CabinFilterOptions, organisationTypes } from '@app/core/constants';
import { flightHomeFormKey } from '@app/core/constants/cache-keys';
import { ActionSheetService } from '@app/core/feedback/action-sheet.service';
import { AlertService } from '@app/core/feedback/alert.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { injectPageWatch } from '@app/core/navigation/page-watch';
import { AuthService } from '@app/core/session/auth.service';
import { FlightUrlsAndKeys } from '@app/flight/shared/flight-urls-and-keys';
import { ProductPermissionsRankService } from '@app/policy/rank/product-permissions-rank.service';
import type { KeyValueOption } from '@app/shared/format/key-value-option';
import { CommonFlightSearchService } from '@app/flight/shared/flight-search-data.service';
import { FlightSearchHelper, type PassengerCounts } from '../flight-search-helper';
import type { FlightPlace } from '@app/flight/shared/places';
import { currentTripDates } from '../trip-dates';
import { DefaultFlightCities } from '../search-form/default-places';
import { FlightSearchFormService, type StoredSearch } from '../search-form/flight-search-form.service';

interface FlightHomeCache extends StoredSearch {
  bunkData: KeyValueOption;
}

export const IntCabinOptions: readonly KeyValueOption[] = [
  { value: '经济舱、超级经济舱', key: 'Y,W' },
  { value: '公务舱、头等舱', key: 'C,F' },
  { value: '公务舱', key: 'C' },
  { value: '头等舱', key: 'F' },
];

/**
 * The search form of corporate users and members. Depending on the places, it searches domestic or
 * international flights.
 */
@Injectable() // provided by the page: each visit starts fresh
export class FlightHomeService {
  private readonly form = inject(FlightSearchFormService);
  private readonly urlsAndKeys = inject(FlightUrlsAndKeys);
  private readonly search = inject(CommonFlightSearchService);
  private readonly linkLogin = inject(FlightLinkLoginPrepareService);
  private readonly auth = inject(AuthService);
  private readonly ranks = inject(ProductPermissionsRankService);
  private readonly router = inject(RouterService);
  private readonly watchPage = injectPageWatch();
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);
  private readonly actionSheet = inject(ActionSheetService);
  private readonly logger = getLogger(this.urlsAndKeys.searchLogger);

  readonly passengerCountData = signal<PassengerCounts>({ adults: 1, children: 0, infants: 0 });
  readonly isSearching = signal(false);
  readonly cabins = computed(() => (this.form.isDomestic() ? CabinFilterOptions : IntCabinOptions));

  constructor() {
    this.auth
      .checkTypes(organisationTypes)
      .pipe(take(1))
      .subscribe(isOfOrganisation => this.form.setDefaultType(isOfOrganisation));
    // Domestic and international flights offer different cabins. The form can fill in other places by itself,
    // such as those of a travel approval. If the selected cabin isn't offered there, the first one is
    // selected.
    effect(() => {
      const cabins = this.cabins();
      if (!cabins.some(({ value }) => value === this.form.cabin().value)) this.form.cabin.set(cabins[0]);
    });
    // When the user chooses a departure or arrival, the first cabin is always selected.
    this.form.fillChosenPlaces$.subscribe(() => this.form.cabin.set(this.cabins()[0]));
  }

  load(): void {
    this.form.load({
      stored$: this.search
        .getData<FlightHomeCache>(flightHomeFormKey)
        .pipe(map(search => search && { search, cabin: search.bunkData })),
      external$: this.auth.isSk$.pipe(
        take(1),
        switchMap(isSk => (isSk ? of(null) : this.linkLogin.getLinkLoginParams('Flight').pipe(take(1)))),
        catchError(() => of(null)),
      ),
      defaultPlaces: DefaultFlightCities,
      cityLookUpLimit: 1500,
    });
  }

  /**
   * Called when the user has picked another date in the list of international flights. The list has just
   * stored the new dates with the last input of this form. Only the dates are read: the stored places and
   * cabin may be those of a search in another browser tab.
   */
  takeDays(): void {
    this.search.getData<FlightHomeCache>(flightHomeFormKey).subscribe(stored => {
      if (!stored?.pickedDays) return;
      this.form.pickedDays.set(currentTripDates(stored.pickedDays, this.form.today()));
    });
  }

  async pickAdults(): Promise<void> {
    const counts = Array.from({ length: 9 }, (_, index) => `${index + 1}`);
    const choose = ({ key }: KeyValueOption) =>
      this.passengerCountData.update(data => ({ ...data, adults: Number(key) }));
    await this.actionSheet.present(
      counts.map(key => ({ key, value: `${key}成人` })),
      choose,
      '请选择成人数',
    );
  }

  /** Starts the search, unless one is already starting: on a slow connection the checks take a moment. */
  async searchFlight(): Promise<void> {
    if (this.isSearching()) return;
    this.isSearching.set(true);
    const isPageActive = this.watchPage();
    // Before the checks: from now on, the form keeps its places, even if the phone finds its city meanwhile.
    const message = this.form.checkBeforeSearch();
    try {
      // Removes the data of a ticket change that the user has abandoned. Lists for new bookings never
      // read it.
      await firstValueFrom(this.search.removeData(this.urlsAndKeys.searchKeys.change));
      const isDomestic = this.form.isDomestic();
      if (isDomestic && !(await this.mayBookDomestic())) return;
      if (message) return void this.alert.showMessageAlert(message);
      const places = await this.checkPlaces();
      // The user may have left the form during the checks.
      if (places && isPageActive()) await this.openList(places, isDomestic);
    } catch (error) {
      BusinessErrorHandler.handleError(error, 'searchFlight', this.logger);
    } finally {
      this.isSearching.set(false);
    }
  }

  private async mayBookDomestic(): Promise<boolean> {
    const [isAllowed] = await firstValueFrom(this.ranks.checkBizTypes(['Flight']));
    if (!isAllowed) {
      void this.alert.showAlertWithSingleButton({
        title: '温馨提示',
        message: '公司尚未开通国内机票预订，请联系公司差旅管理员或者选择国际机票预订',
      });
    }
    return isAllowed;
  }

  /**
   * Loads the departure and the arrival again. If one of them no longer exists, the user has to choose both
   * again.
   */
  private async checkPlaces() {
    const [departure, arrival] = [this.form.departureAirport(), this.form.arrivalAirport()];
    if (!departure || !arrival) return undefined;
    try {
      const places = await firstValueFrom(this.search.checkAirports(departure, arrival));
      this.keepForm(places.departureAirport, places.arrivalAirport);
      return places;
    } catch (error) {
      void this.toast.showSingleToast((error as Error).message);
      this.keepForm();
      this.form.setPlaces();
      return undefined;
    }
  }

  private async openList(
    { departureAirport, arrivalAirport }: { departureAirport: FlightPlace; arrivalAirport: FlightPlace },
    wasDomestic: boolean,
  ): Promise<void> {
    const context = {
      ...FlightSearchHelper.prepareSearchContext(
        departureAirport,
        arrivalAirport,
        this.form.isRoundTrip(),
        [...this.form.pickedDays()],
        this.form.cabin().key,
        this.passengerCountData(),
        this.form.isOnBusiness() ? 'OnBusiness' : 'OnPrivate',
        wasDomestic ? 'Flight' : 'IntFlight',
      ),
      wasDomestic,
      startedAt: Date.now(),
    };
    await firstValueFrom(this.search.updateData(this.urlsAndKeys.outboundListKey, context));
    await this.router.push(wasDomestic ? 'inner-flight' : 'list/0');
  }

  private keepForm(departureAirport?: FlightPlace, arrivalAirport?: FlightPlace): void {
    const cache: FlightHomeCache = {
      pickedDays: [...this.form.pickedDays()],
      isRoundTrip: this.form.isRoundTrip(),
      bunkData: this.form.cabin(),
      departureAirport,
      arrivalAirport,
    };
    this.search.updateData(flightHomeFormKey, cache).subscribe();
  }
}
