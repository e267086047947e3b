import { inject } from '@angular/core';
import { Observable, take } from 'rxjs';
import { ToastService } from '@app/core/feedback/toast.service';
import type { AirportRecord } from '@app/shared/resources/records';
import { AirportSelectService } from '../airport-select.service';
import type { FlightPlace } from '@app/flight/shared/places';

interface PlaceCache {
  getCityFromCache(cityCode: string, cityName?: string): Observable<AirportRecord | undefined>;
  getAirportFromCache(code: string, name?: string): Observable<AirportRecord | undefined>;
}

/**
 * Returns the function that runs after a tap on a place. It loads the place's current record, and selects the
 * place if it still exists. Must be called in an injection context.
 */
export function injectPlaceChoice(
  cache: PlaceCache,
  refine: (found: FlightPlace, tapped: FlightPlace) => FlightPlace,
  reloadHistory: () => void,
): (place: FlightPlace) => void {
  const airports = inject(AirportSelectService);
  const toast = inject(ToastService);
  return place => {
    const record$ = place.isCity
      ? cache.getCityFromCache(place.cityCode ?? '', place.cityName)
      : cache.getAirportFromCache(place.code, place.name);
    record$.pipe(take(1)).subscribe(found => {
      if (found) return airports.select(refine({ ...found, isCity: place.isCity }, place));
      void airports.removeHistory(place).then(reloadHistory);
      void toast.showSingleToast(`缓存的城市【${place.cityName}】已失效，请重新选择！`);
    });
  };
}
