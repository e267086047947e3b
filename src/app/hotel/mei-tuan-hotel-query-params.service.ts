import { Injectable, inject } from '@angular/core';
import { Observable, catchError, defaultIfEmpty, forkJoin, map, of, take, timeout } from 'rxjs';
import { DeviceInfo } from '@app/core/device/device-info';
import { GeoLocationService } from '@app/core/location/geo-location.service';
import type { HotelMemberQueryParams } from './records';

/** Rooms and prices must not wait longer for a position. */
const patience = 5000;

/** One supplier gives members a price of their own, by device and place. */
@Injectable({ providedIn: 'root' })
export class MeiTuanHotelQueryParamsService {
  private readonly device = inject(DeviceInfo);
  private readonly location = inject(GeoLocationService);

  getDeviceUniqueId(): Promise<string> {
    return this.device.get().then(({ uuid }) => uuid);
  }

  /** Answers once, without its fields when the place can't be told. */
  getCoordinate(): Observable<HotelMemberQueryParams['coordinate']> {
    return this.location.getAddress().pipe(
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
