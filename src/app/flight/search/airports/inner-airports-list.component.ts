import { Component, DestroyRef, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { catchError, of, take } from 'rxjs';
import { FlightAirportResourceService } from '@app/shared/resources/flight-airport-resource.service';
import type { AirportRecord } from '@app/shared/resources/records';
import { CityIndexBarComponent } from '@app/shared/ui/city-index-bar/city-index-bar.component';
import type { CityIndexItem } from '@app/shared/ui/city-index-bar/city-groups';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { AirportSelectService } from '../airport-select.service';
import type { FlightPlace } from '@app/flight/shared/places';
import { cityOptions, historyOptions, hotOptions } from './airport-options';
import { placeChoice } from './place-choice';

/** The heavy lists wait until the page has slid in. */
const slideTime = 220;

@Component({
  selector: 'app-inner-airports-list',
  imports: [CityIndexBarComponent, ErrorStatusComponent],
  template: `
    @if (errorStatus(); as status) {
      <app-error-status [identity]="status" [showRetry]="status !== 'loading'" (retry)="load()" />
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
  private readonly untilDestroyed = takeUntilDestroyed<AirportRecord[]>();

  private readonly stored = signal<readonly FlightPlace[]>([]);
  private readonly records = signal<readonly AirportRecord[] | undefined>(undefined);
  private readonly hot = toSignal(this.airports.getHotCities().pipe(catchError(() => of([]))));
  protected readonly history = computed(() => historyOptions(this.stored()));
  protected readonly hotCities = computed(() => hotOptions(this.hot() ?? []));
  protected readonly cities = computed(() => cityOptions(this.records() ?? []));
  protected readonly errorStatus = computed(() =>
    this.records() ? (this.records()?.length ? '' : 'searchNotFound') : 'loading',
  );
  private readonly select = placeChoice(
    this.airports,
    found => found,
    () => this.loadHistory(),
  );

  constructor() {
    const start = setTimeout(() => this.load(), slideTime);
    inject(DestroyRef).onDestroy(() => clearTimeout(start));
  }

  protected load(): void {
    this.records.set(undefined);
    this.airports
      .getAllAirports()
      .pipe(this.untilDestroyed)
      .subscribe(airports => this.records.set(airports));
    this.loadHistory();
  }

  protected choose({ extraInfo }: CityIndexItem): void {
    if (extraInfo) this.select(extraInfo as FlightPlace);
  }

  private loadHistory(): void {
    this.selection
      .loadHistory(true)
      .pipe(take(1))
      .subscribe(places => this.stored.set(places ?? []));
  }
}
