/*
 * Shows one flight of a search by converting it to an order segment for the heading and the facts,
 * and by fetching its stops separately. A search result only tells whether there are stops, so a
 * change of flight starts a query whose answer reaches the template through a signal. Direct
 * flights send no query.
 */
import { Component, computed, inject, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { EMPTY, catchError, distinctUntilChanged, switchMap } from 'rxjs';
import { DateUtils } from '@app/shared/format/dates/date-utils';
import type { FlightStop, FlightInfo } from '../flight-records';
import { FlightFactsComponent } from './flight-facts.component';
import { FlightHeadingComponent } from './flight-heading.component';
import { segmentOf } from './segments';
import { FlightSearchHttpService } from '../../search/flight-search-http.service';

/** All details of one flight of a search, with its stops. */
@Component({
  selector: 'app-flight-detail',
  imports: [FlightFactsComponent, FlightHeadingComponent],
  template: `
    @if (flight().approachingDepartureTime) {
      <p class="soon">该航班临近起飞，请注意时间</p>
    }
    <app-flight-heading hasYear [segment]="segment()" [index]="index()" [isRoundTrip]="isRoundTrip()" />
    <app-flight-facts [segment]="segment()" [stops]="stops()" />
  `,
  styles: `
    :host {
      display: block;
    }
    app-flight-facts {
      margin-top: 12px;
    }
    .soon {
      margin: 0 0 8px;
      color: var(--mvr-danger-text);
      font-size: 13px;
    }
  `,
})
export class FlightDetailComponent {
  readonly flight = input.required<FlightInfo>();
  readonly index = input(0);
  readonly isRoundTrip = input(false);

  protected readonly segment = computed(() => segmentOf(this.flight()));
  /**
   * Keeps apart the two cases that the facts component distinguishes: a direct flight gives an
   * empty list, while a flight with stops gives null until the query has answered, then the list
   * found.
   */
  protected readonly stops = computed(() => (this.flight().stops ? (this.found() ?? null) : []));

  private readonly http = inject(FlightSearchHttpService);
  /**
   * A new record with the same id doesn't repeat the query, and switchMap drops a pending answer
   * when another flight comes in. Errors are caught inside the inner stream: further out, the
   * first failure would end the lookup for later flights too.
   */
  private readonly found = toSignal<FlightStop[]>(
    toObservable(this.flight).pipe(
      distinctUntilChanged((a, b) => a.id === b.id),
      switchMap(({ stops, departure, arrival, flightNo }) =>
        stops
          ? this.http
              .queryStopInfo({
                departure: departure.cityCode ?? '',
                arrival: arrival.cityCode ?? '',
                departureDate: DateUtils.getYearMmDd(departure.dateTime),
                flightNo,
              })
              // After an error, the stops stay unknown.
              .pipe(catchError(() => EMPTY))
          : EMPTY,
      ),
    ),
  );
}
