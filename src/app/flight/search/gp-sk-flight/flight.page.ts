/*
 * Connects the shared search form to the stored searches of government users. On creation, the
 * page loads the form from the last search and the link login, and then follows changes that other
 * pages send through the search service. A search runs in a fixed order: it removes old change
 * data, checks the form, keeps its values for the next visit, stores the search for the list and
 * only then opens the list.
 */
import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { catchError, distinctUntilChanged, firstValueFrom, map, of, take } from 'rxjs';
import { FlightLinkLoginPrepareService } from '@app/approval/link-login-prepare.service';
import { environment } from '@app/core/config/environment';
import { CabinFilterOptions, GpSkFlightSearchKey } from '@app/core/constants';
import { AlertService } from '@app/core/feedback/alert.service';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { AuthService } from '@app/core/session/auth.service';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import type { KeyValueOption } from '@app/shared/format/key-value-option';
import { GpSkFlightSearchService } from '@app/flight/shared/flight-search-data.service';
import { FlightSearchFormComponent } from '../search-form/flight-search-form.component';
import { GpSkDefaultCities } from '../search-form/default-places';
import { FlightSearchFormService, type StoredSearch } from '../search-form/flight-search-form.service';
import { GpSkFlightSearchHelper } from './gp-sk-flight-search-helper';

/**
 * `keepForm` writes this record, and the constructor reads it back under the same key, so both
 * must agree on its fields.
 */
interface GpSkFlightHomeData extends StoredSearch {
  bunkType: KeyValueOption;
}

/** The search form of government users, with links to their tickets and travel rules. */
@Component({
  selector: 'app-gp-sk-flight',
  imports: [FlightSearchFormComponent, IonContent, ThrottleClickDirective, TitleBarComponent],
  templateUrl: './flight.page.html',
  styleUrl: '../search-form/search-page.scss',
  providers: [FlightSearchFormService],
})
export class FlightPage {
  /**
   * Provided by this component, so the form state lives and ends with the page.
   */
  protected readonly form = inject(FlightSearchFormService);
  private readonly search = inject(GpSkFlightSearchService);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);
  private readonly logger = getLogger('FlightPage');

  protected readonly cabins = CabinFilterOptions;
  protected readonly isWeb = environment.platform === 'web';
  protected readonly isSearching = signal(false);
  protected readonly shortcuts = [
    { text: '我要退票', icon: 'return', open: () => this.operatOrders('return') },
    { text: '我要改签', icon: 'change', open: () => this.operatOrders('change') },
    { text: '我的机票', icon: 'order', open: () => this.operatOrders('all') },
    { text: '公务指南', icon: 'business', open: () => void this.router.push('guide') },
  ];

  constructor() {
    inject(AuthService)
      // Ignores repeated values: `isGovernment$` also emits when the employee's record reloads, and that must
      // not reset the travel type.
      .isGovernment$.pipe(distinctUntilChanged(), takeUntilDestroyed())
      .subscribe(isGovernment => this.form.setDefaultType(isGovernment));
    this.form.fillChosenPlaces$.subscribe();
    this.search
      .watchRefreshHome()
      .pipe(takeUntilDestroyed())
      .subscribe(changes => {
        // Each change may carry only some of the fields. A cabin chosen in the flight list, for
        // example, comes without days, and the days in the form then stay as they are.
        if (changes?.bunkType) this.form.cabin.set(changes.bunkType);
        if (changes?.pickedDays) this.form.pickedDays.set(changes.pickedDays);
      });
    // The stored record calls the cabin `bunkType`, while the form expects `cabin`, hence the
    // mapping. If nothing is stored, the empty value passes through unchanged.
    this.form.load({
      stored$: this.search
        .getData<GpSkFlightHomeData>(GpSkFlightSearchKey.home)
        .pipe(map(search => search && { search, cabin: search.bunkType })),
      external$: inject(FlightLinkLoginPrepareService)
        .getLinkLoginParams('Flight')
        .pipe(
          take(1),
          // Government users with a travel approval can never change to a private trip.
          map(params => params && { ...params, fixesTravelType: true }),
          catchError((error: unknown) => {
            // A failed lookup counts as a login without link parameters, so the error doesn't
            // reach the form's loading.
            this.logger.warn('load', error);
            return of(null);
          }),
        ),
      defaultPlaces: GpSkDefaultCities,
      cityLookUpLimit: 5000,
      isDomesticOnly: true,
      fillsMissingPlaces: true,
    });
  }

  ionViewWillEnter(): void {
    this.form.willEnter();
  }

  protected async searchFlight(): Promise<void> {
    // The flag is set before the first `await`, so a second tap during a running search ends here
    // and can't open the list twice.
    if (this.isSearching()) return;
    this.isSearching.set(true);
    try {
      // Removes the data of a ticket change that the user has abandoned. Lists for new bookings never
      // read it.
      await firstValueFrom(this.search.removeData(GpSkFlightSearchKey.change));
      const message = this.form.checkBeforeSearch();
      const [departure, arrival] = [this.form.departureAirport(), this.form.arrivalAirport()];
      // Besides a failed check, a missing airport stops the search as well, and both places are
      // known to be set from here on. The `finally` block still runs after this return.
      if (message || !departure || !arrival) return void this.alert.showMessageAlert(message);
      // Comes after the check, so a refused form doesn't replace the last stored one.
      this.keepForm();
      const context = GpSkFlightSearchHelper.prepareSearchContext(
        departure,
        arrival,
        this.form.isRoundTrip(),
        this.form.pickedDays(),
        this.form.cabin().key,
        this.form.isOnBusiness(),
      );
      // Records the start of the search in milliseconds, together with the conditions.
      const search = { ...context, startedAt: Date.now() };
      // Waits until the search is stored, because the list opens right afterwards. If storing
      // fails, the list doesn't open.
      await firstValueFrom(this.search.updateData(GpSkFlightSearchKey.list, search));
      await this.router.push('list');
    } finally {
      // Runs after success, refusal and error alike. Without it, one failed search would block the
      // button for good.
      this.isSearching.set(false);
    }
  }

  private operatOrders(mode: 'return' | 'change' | 'all'): void {
    void this.router.push('orders', { queryParams: { mode } });
  }

  /**
   * Copies the days, so that the record doesn't share its array with the form. The cabin is kept
   * as a whole option, because the constructor puts it back into the form, whereas the search
   * itself needs only its key.
   */
  private keepForm(): void {
    const data: GpSkFlightHomeData = {
      departureAirport: this.form.departureAirport(),
      arrivalAirport: this.form.arrivalAirport(),
      isRoundTrip: this.form.isRoundTrip(),
      pickedDays: [...this.form.pickedDays()],
      bunkType: this.form.cabin(),
    };
    // Not awaited: the search goes on while the form is being stored.
    this.search.updateData(GpSkFlightSearchKey.home, data).subscribe();
  }
}
