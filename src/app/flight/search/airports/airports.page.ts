/*
 * Lets the user pick a domestic or an international place, from a list or by searching for a text.
 * The permissions decide whether both lists are offered or only one, and they narrow the search in
 * the same way. Typed texts go through one subject, whose results end up in the `search` signal. A
 * chosen place is handed to `AirportSelectService`, and the page goes back once that service emits
 * it.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import {
  Observable,
  Subject,
  catchError,
  concat,
  distinctUntilChanged,
  map,
  of,
  switchMap,
  take,
} from 'rxjs';
import { MenuService } from '@app/core/common/menu.service';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { ProductPermissionsRankService } from '@app/policy/rank/product-permissions-rank.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { AirportPipe } from '@app/shared/format/pipes/airport.pipe';
import { KeywordHighlightPipe } from '@app/shared/format/pipes/keyword-highlight.pipe';
import { IntAirportResourceService } from '@app/shared/resources/int-airport-resource.service';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { OrvoSearchBarComponent } from '@app/shared/ui/orvo-search-bar/orvo-search-bar.component';
import { AirportSelectService } from '../airport-select.service';
import type { FlightPlace } from '@app/flight/shared/places';
import { searchResults } from './airport-options';
import { InnerAirportsListComponent } from './inner-airports-list.component';
import { IntAirportsListComponent } from './int-airports-list.component';

/**
 * The order matters: `availability` reads the answers by position, domestic first and
 * international second.
 */
const products = ['Flight', 'IntFlight'];

@Component({
  selector: 'app-airports',
  imports: [
    AirportPipe,
    CustomBackButtonComponent,
    ErrorStatusComponent,
    InnerAirportsListComponent,
    IntAirportsListComponent,
    IonContent,
    IonHeader,
    IonSpinner,
    IonToolbar,
    KeywordHighlightPipe,
    OrvoSearchBarComponent,
    ThrottleClickDirective,
  ],
  templateUrl: './airports.page.html',
  styleUrls: ['../../../shared/ui/city-index-bar/search-results.scss', './airports.page.scss'],
})
export class AirportsPage {
  private readonly airports = inject(IntAirportResourceService);
  private readonly selection = inject(AirportSelectService);
  private readonly router = inject(RouterService);
  private readonly logger = getLogger('AirportsPage');
  private readonly texts = new Subject<string>();

  /**
   * Whether the user may choose domestic places (first value) and international places (second value). Empty
   * until these permissions have loaded.
   */
  protected readonly productAvailable = toSignal(this.availability(), { initialValue: [] });
  /**
   * `availability` grants domestic places to everyone with international ones, so this is true for
   * [true, false] and for [false, false]. In the second case `isInner` is false.
   */
  protected readonly singleProduct = computed(
    () => this.productAvailable().length > 0 && this.productAvailable().includes(false),
  );
  private readonly chosenSlide = signal<'inner' | 'int' | undefined>(undefined);
  /**
   * Before the user picks a slide, the domestic one counts as chosen. With a single product, the
   * permission decides and the chosen slide is ignored.
   */
  protected readonly isInner = computed(() =>
    this.singleProduct() ? !!this.productAvailable()[0] : this.chosenSlide() !== 'int',
  );
  private readonly searchAirportType = computed(() => {
    if (!this.singleProduct()) return undefined;
    return this.productAvailable()[0] ? 'domesticOnly' : 'internationalOnly';
  });

  protected readonly searchKey = signal('');
  /**
   * Subscribes at once, which matters because `texts` doesn't replay: a text sent before the
   * subscription would be lost. `texts` and `searchKey` must be declared above this field.
   */
  protected readonly search = toSignal(this.results(), { initialValue: undefined });
  protected readonly searchResult = computed(() => this.search()?.places ?? []);

  constructor() {
    // The page closes on the service's emission and not in `choose`, so a place selected through
    // the service by another component closes it too.
    this.selection
      .watchSelection()
      // A second tap while the page closes must not close the search form too.
      .pipe(take(1), takeUntilDestroyed())
      .subscribe(() => void this.router.back());
  }

  protected setKeyword(text: string | undefined): void {
    this.texts.next(text ?? '');
  }

  /**
   * Searches for the same text again. `results` ignores a text that hasn't changed, so an empty text comes
   * first.
   */
  protected retry(): void {
    // The text must be read first, since sending the empty text also clears `searchKey`.
    const text = this.searchKey();
    this.texts.next('');
    this.texts.next(text);
  }

  protected show(slide: 'inner' | 'int'): void {
    this.chosenSlide.set(slide);
  }

  protected choose(place: FlightPlace): void {
    this.selection.select(place);
  }

  protected goBack(): void {
    void this.router.back();
  }

  /**
   * Emits an array with two entries: whether the user may choose domestic places, and whether international
   * ones. Emits another array when the employee's rank has loaded. Users who may only book international
   * flights can choose domestic places, too, since their trips begin there.
   */
  private availability(): Observable<boolean[]> {
    // `inject` works here because the method runs while the fields are being initialised. A route
    // marked as domestic only skips both permission checks.
    if (inject(ActivatedRoute).snapshot.data['domesticOnly']) return of([true, false]);
    const ranks = inject(ProductPermissionsRankService);
    // The organisation's answer is used at once and then replaced by the one for the rank. If the
    // rank can't be loaded, the organisation's answer stays. In the last step, [false, true]
    // becomes [true, true], and [true, false] stays as it is.
    return inject(MenuService)
      .checkProducts(products)
      .pipe(
        switchMap(ofOrganisation =>
          concat(
            of(ofOrganisation),
            ranks.checkBizTypes(products).pipe(catchError(() => of(ofOrganisation))),
          ),
        ),
        map(([domestic, abroad]) => [domestic || abroad, abroad]),
      );
  }

  private results(): Observable<{ isSearching: boolean; places: FlightPlace[] } | undefined> {
    return this.texts.pipe(
      distinctUntilChanged(),
      switchMap(text => {
        this.searchKey.set(text);
        // Undefined means that nothing is being searched for, unlike a search that found no
        // places.
        if (!text) return of(undefined);
        // The error is caught inside the inner stream. If it reached the outer one, that stream
        // would end and later texts would no longer be searched for. A failed search gives an
        // empty list.
        const answer$ = this.airports.search(text, this.searchAirportType()).pipe(
          catchError((error: unknown) => {
            this.logger.warn('search', error);
            return of([]);
          }),
          map(airports => ({ isSearching: false, places: searchResults(airports) })),
        );
        // The first value clears the former places while the answer is pending. A newer text
        // unsubscribes from this stream, so a late answer can't overwrite newer results.
        return concat(of({ isSearching: true, places: [] }), answer$);
      }),
    );
  }
}
