/*
 * Shows the domestic cities in an index list, together with the popular cities and the user's
 * earlier choices. The airport records, the popular cities and the stored history arrive
 * separately, and computed signals turn each into options. A tapped option is passed on as a place
 * through `injectPlaceChoice`.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { catchError, delayWhen, merge, of, shareReplay, take, timer } from 'rxjs';
import { FlightAirportResourceService } from '@app/shared/resources/flight-airport-resource.service';
import { injectReferenceList } from '@app/shared/resources/reference-list';
import { CityIndexBarComponent } from '@app/shared/ui/city-index-bar/city-index-bar.component';
import type { CityIndexItem } from '@app/shared/ui/city-index-bar/city-groups';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { AirportSelectService } from '../airport-select.service';
import type { FlightPlace } from '@app/flight/shared/places';
import { cityOptions, historyOptions, hotOptions } from './airport-options';
import { injectPlaceChoice } from './place-choice';

/** How long the list waits for the page transition before it renders, in milliseconds. */
const slideTime = 220;
/**
 * How long the list waits for the popular cities, in milliseconds. They stand above all others: if they came
 * later, they would push the list down under the user's finger.
 */
const hotCitiesWait = 1500;

@Component({
  selector: 'app-inner-airports-list',
  imports: [CityIndexBarComponent, ErrorStatusComponent],
  template: `
    @if (list.status(); as status) {
      <app-error-status [identity]="status" [showRetry]="status !== 'loading'" (retry)="list.retry()" />
    } @else {
      <app-city-index-bar
        [historySelectList]="history()"
        [hotCityList]="hotCities()"
        [cityList]="cities()"
        (select)="choose($event)"
      />
    }
  `,
  styles: `
    :host,
    app-city-index-bar {
      display: block;
      height: 100%;
    }
  `,
})
export class InnerAirportsListComponent {
  private readonly airports = inject(FlightAirportResourceService);
  private readonly selection = inject(AirportSelectService);
  /**
   * Both `hot` and the delay of `list` subscribe to this, and sharing lets them use one request. A
   * failure becomes an empty list, which also ends the wait.
   */
  private readonly hotCities$ = this.airports.getHotCities().pipe(
    catchError(() => of([])),
    shareReplay({ bufferSize: 1, refCount: true }),
  );
  private readonly hot = toSignal(this.hotCities$);
  /**
   * Whichever comes first releases the airports: the popular cities or the timer, which starts
   * when the airports arrive. With airports after 300 ms and popular cities after 400 ms, the list
   * is released at 400 ms; without popular cities, at 1800 ms.
   */
  protected readonly list = injectReferenceList(
    [this.airports],
    () => this.airports.getAllAirports().pipe(delayWhen(() => merge(this.hotCities$, timer(hotCitiesWait)))),
    slideTime,
  );

  private readonly stored = signal<readonly FlightPlace[]>([]);
  protected readonly history = computed(() => historyOptions(this.stored()));
  protected readonly hotCities = computed(() => hotOptions(this.hot() ?? []));
  protected readonly cities = computed(() => cityOptions(this.list.records() ?? []));
  private readonly select = injectPlaceChoice(
    this.airports,
    found => found,
    () => this.loadHistory(),
  );

  constructor() {
    this.loadHistory();
  }

  protected choose({ extraInfo }: CityIndexItem): void {
    // An option without a place is ignored. The cast holds because the options built for this list
    // carry a `FlightPlace`.
    if (extraInfo) this.select(extraInfo as FlightPlace);
  }

  private loadHistory(): void {
    // Reads the domestic history of the departure or the arrival, whichever the service is set to
    // at this moment. The signal holds a snapshot, so it must be loaded again after a change.
    this.selection
      .loadHistory(true)
      .pipe(take(1))
      .subscribe(places => this.stored.set(places ?? []));
  }
}
