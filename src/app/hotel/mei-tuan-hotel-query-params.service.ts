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

/** Rooms and prices don't wait for a position: they take what is known. */
const patience = 200;
const keptFor = 60_000;
/** The map says nothing of a question that got lost. */
const longestSearch = 30_000;

/** One supplier gives members a price of their own, by device and place. */
@Injectable({ providedIn: 'root' })
export class MeiTuanHotelQueryParamsService {
  private readonly device = inject(DeviceInfo);
  private readonly location = inject(GeoLocationService);
  /** The search goes on when nobody waits any more, for the next question. */
  private readonly position$ = defer(() => this.location.getAddressQuietly()).pipe(
    timeout({ first: longestSearch }),
    share({
      connector: () => new ReplaySubject(1),
      resetOnRefCountZero: false,
      resetOnComplete: () => timer(keptFor),
    }),
  );

  getDeviceUniqueId(): Promise<string> {
    return this.device.get().then(({ uuid }) => uuid);
  }

  /** Answers once, without its fields when the place can't be told. */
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
