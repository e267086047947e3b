import { Injectable, inject } from '@angular/core';
import {
  Observable,
  ReplaySubject,
  catchError,
  defaultIfEmpty,
  defer,
  forkJoin,
  map,
  of,
  share,
  take,
  timeout,
  timer,
} from 'rxjs';
import { DeviceInfo } from '@app/core/device/device-info';
import { GeoLocationService } from '@app/core/location/geo-location.service';
import type { HotelMemberQueryParams } from './records';

/**
 * How many milliseconds a request for rooms or prices waits for the user's position. After that, it is sent
 * without the position.
 */
const patience = 3000;
const keptFor = 60_000;
/**
 * After how many milliseconds the search for the user's position counts as failed. The map service itself
 * reports no error if its request is lost.
 */
const longestSearch = 30_000;

/** Returns the user's device and position for hotel requests, because some room prices depend on them. */
@Injectable({ providedIn: 'root' })
export class MeiTuanHotelQueryParamsService {
  private readonly device = inject(DeviceInfo);
  private readonly location = inject(GeoLocationService);
  private readonly position$ = defer(() => this.location.getAddressQuietly()).pipe(
    timeout({ first: longestSearch }),
    share({
      connector: () => new ReplaySubject(1),
      // A hotel request waits up to three seconds for the user's position, and is then sent without it. The device
      // continues to locate the user, so that the next request can contain the position.
      resetOnRefCountZero: false,
      // Without the map script, the app can't locate the user. It tries again for the next hotel request, because
      // the script may have loaded by then.
      resetOnComplete: () => (this.location.isMapReady ? timer(keptFor) : of(true)),
    }),
  );

  getDeviceUniqueId(): Promise<string> {
    return this.device.get().then(({ uuid }) => uuid);
  }

  /** Emits the user's position once, or an empty object if it is unknown. */
  getCoordinate(): Observable<HotelMemberQueryParams['coordinate']> {
    return this.position$.pipe(
      timeout({ first: patience, with: () => of({}) }),
      catchError(() => of({})),
      take(1),
      defaultIfEmpty({}),
      map(({ longitude, latitude }: { longitude?: unknown; latitude?: unknown }) => ({
        lon: Number(longitude) || undefined,
        lat: Number(latitude) || undefined,
      })),
    );
  }

  getMtMemberQueryParams(): Observable<HotelMemberQueryParams> {
    return forkJoin({ coordinate: this.getCoordinate(), deviceUniqueId: this.getDeviceUniqueId() });
  }
}
