/*
 * Offers airports by continent and country, and hands a tapped place on to be selected. The
 * airport records and the user's history load separately, and the continents stay empty until both
 * have arrived. The chosen continent and its country blocks are computed from them, so user
 * actions just write signals and the view follows. A tap runs the function from injectPlaceChoice,
 * which looks the place up again and calls back to reload the history if it is gone.
 */
import { Component, ElementRef, computed, inject, signal, viewChild } from '@angular/core';
import { take } from 'rxjs';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { AirportPipe } from '@app/shared/format/pipes/airport.pipe';
import type { ContinentGroup, CountryGroup } from '@app/shared/resources/int-city-utils';
import { IntAirportResourceService } from '@app/shared/resources/int-airport-resource.service';
import type { AirportRecord } from '@app/shared/resources/records';
import { injectReferenceList } from '@app/shared/resources/reference-list';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { AirportSelectService } from '../airport-select.service';
import type { FlightPlace } from '@app/flight/shared/places';
import { continentsOf } from './airport-options';
import { injectPlaceChoice } from './place-choice';

/** How long the list waits for the page transition before it renders, in milliseconds. */
const slideTime = 400;
/**
 * A country with exactly 8 places is shown whole; one with 9 shows 8 until it is expanded.
 */
const shownPlaces = 8;

@Component({
  selector: 'app-int-airports-list',
  imports: [AirportPipe, ErrorStatusComponent, ThrottleClickDirective],
  templateUrl: './int-airports-list.component.html',
  styleUrl: './int-airports-list.component.scss',
})
export class IntAirportsListComponent {
  private readonly airports = inject(IntAirportResourceService);
  private readonly selection = inject(AirportSelectService);
  protected readonly list = injectReferenceList(
    [this.airports],
    () => {
      if (!this.airports.cacheResource.airports) this.airports.reload();
      return this.airports.getAirports(false);
    },
    slideTime,
  );
  private readonly countries = viewChild<ElementRef<HTMLElement>>('countries');

  /**
   * Undefined means "not loaded yet" and keeps the list empty, whereas an empty array means "no
   * history" and lets it render.
   */
  private readonly history = signal<readonly FlightPlace[] | undefined>(undefined);
  private readonly chosenCode = signal('');
  /**
   * Countries are matched by object identity, so a group that is rebuilt as a new object counts as
   * collapsed again.
   */
  private readonly expanded = signal<readonly CountryGroup[]>([]);
  protected readonly continents = computed(() => {
    const [records, history] = [this.list.records(), this.history()];
    return records && history ? continentsOf(records, history) : [];
  });
  /**
   * Falls back to the first continent as long as no code matches, and is undefined while there are
   * no continents.
   */
  protected readonly chosen = computed(
    () =>
      this.continents().find(({ continentCode }) => continentCode === this.chosenCode()) ??
      this.continents()[0],
  );
  protected readonly blocks = computed(() =>
    (this.chosen()?.list ?? []).map(country => {
      const isWhole = country.list.length <= shownPlaces || this.expanded().includes(country);
      return {
        country,
        isWhole,
        places: isWhole ? country.list : country.list.slice(0, shownPlaces),
      };
    }),
  );
  /**
   * The freshly loaded record wins over the tapped one, except for isCity, which is taken from the
   * tap.
   */
  private readonly select = injectPlaceChoice(
    this.airports,
    (found, { isCity }) => ({ ...found, wasDomestic: false, isCity }),
    () => this.loadHistory(),
  );

  constructor() {
    this.loadHistory();
  }

  protected show(continent: ContinentGroup): void {
    this.chosenCode.set(continent.continentCode);
    this.countries()?.nativeElement.scrollTo(0, 0);
  }

  protected expand(country: CountryGroup): void {
    this.expanded.update(countries => [...countries, country]);
  }

  protected choose(place: AirportRecord): void {
    this.select({ ...place, isCity: !!place.isCity });
  }

  /**
   * Runs at the start and again after an outdated place was removed. A missing result becomes an
   * empty array, because undefined would keep the continents empty.
   */
  private loadHistory(): void {
    this.selection
      .loadHistory(false)
      .pipe(take(1))
      .subscribe(places => this.history.set(places ?? []));
  }
}
