import { Injectable, inject } from '@angular/core';
import { Observable, Subject, from, map, take } from 'rxjs';
import { RecentPickKeys } from '@app/core/constants/cache-keys';
import { StorageService } from '@app/core/session/storage.service';
import {
  airportsToCityItems,
  pushCityHistory,
  uniqueCitiesByCode,
} from '@app/shared/resources/int-city-utils';
import { IntAirportResourceService } from '@app/shared/resources/int-airport-resource.service';
import type { AirportRecord } from '@app/shared/resources/records';
import type { FlightPlace } from '@app/flight/shared/places';

export interface AirportSelection {
  airport: FlightPlace;
  isDeparture: boolean;
}

/**
 * Passes the place that the user chooses on the airport page to the search form, and saves it in the history
 * of this device.
 */
@Injectable({ providedIn: 'root' })
export class AirportSelectService {
  private readonly storage = inject(StorageService);
  private readonly airports = inject(IntAirportResourceService);
  private readonly selections = new Subject<AirportSelection>();
  /** Changes of the search history run one after the other: each reads what the last one has written. */
  private lastChange: Promise<unknown> = Promise.resolve();
  /** Whether the user is choosing the departure; otherwise the arrival. */
  isDeparture = true;

  watchSelection(): Observable<AirportSelection> {
    return this.selections.asObservable();
  }

  select(place: FlightPlace): void {
    void this.cacheHistory(place);
    this.selections.next({ airport: place, isDeparture: this.isDeparture });
  }

  cacheHistory(place: FlightPlace): Promise<void> {
    return this.changeHistory(place, history => pushCityHistory(place, history));
  }

  /** Removes the city of this place, with all of its airports, from the history. */
  removeHistory(place: FlightPlace): Promise<void> {
    return this.changeHistory(place, history =>
      history.filter(({ cityCode }) => cityCode !== place.cityCode),
    );
  }

  loadHistory(isDomestic: boolean): Observable<FlightPlace[] | undefined> {
    const tag = this.getCacheTag(isDomestic);
    return from(this.lastChange.then(() => this.storage.getValue<FlightPlace[]>(tag)));
  }

  getCacheTag(isDomestic: boolean): string {
    return (
      (isDomestic ? 'inner' : 'int') +
      RecentPickKeys[this.isDeparture ? 'departureAirport' : 'arrivalAirport']
    );
  }

  getLocalCityByName(name: string): Observable<AirportRecord | undefined> {
    return this.airports.allAirports().pipe(
      take(1),
      map(airports => airports.find(({ cityName }) => cityName === name)),
    );
  }

  searchCityByName(name: string): Observable<FlightPlace | undefined> {
    return this.airports
      .search(name)
      .pipe(map(airports => uniqueCitiesByCode(airportsToCityItems(airports))[0]));
  }

  private changeHistory(
    { wasDomestic }: FlightPlace,
    change: (history: FlightPlace[]) => FlightPlace[],
  ): Promise<void> {
    const tag = this.getCacheTag(!!wasDomestic);
    const changed = this.lastChange.then(async () => {
      const history = (await this.storage.getValue<FlightPlace[]>(tag)) ?? [];
      await this.storage.saveValue(tag, change(history));
    });
    this.lastChange = changed.catch(() => undefined);
    return changed;
  }
}
