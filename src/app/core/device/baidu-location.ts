import { Injectable, inject } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { type BMapAddress, type BMapPoint, BaiduMap, type BaiduMapApi } from './baidu-map';
import { DeviceGeolocation } from './geolocation';
import { pluginAnswer } from './plugin-answer';

export interface BaiduPosition {
  latitude?: number;
  longitude?: number;
  city?: string;
  /** Set if the position could not be determined. */
  errorCode?: number | string;
  [field: string]: unknown;
}

/** Baidu's numbers for the coordinates of GPS, and for those of its own maps. */
const [gps, baidu] = [1, 5];

/** The phone's position on Baidu's maps. Needs the map script. */
@Injectable({ providedIn: 'root' })
export class BaiduLocation {
  private readonly device = inject(DeviceGeolocation);
  private readonly map = inject(BaiduMap);

  get present(): boolean {
    return Capacitor.isNativePlatform();
  }

  /**
   * Waits at most `timeout` ms for the phone's new position, and a second for an old one. Callers need a limit of
   * their own for Baidu's server, which may never respond, and should request the permission first: otherwise,
   * the phone does so without the app's reason.
   */
  async getCurrentPosition({ timeout }: { timeout: number }): Promise<BaiduPosition> {
    const { api } = this.map;
    if (!api) throw new Error('The map script has not loaded.');
    const { longitude, latitude } = await this.device.getCurrentPosition(timeout);
    const point = await pointOnMap(api, new api.Point(longitude, latitude));
    return { longitude: point.lng, latitude: point.lat, ...(await addressAt(api, point)) };
  }
}

const pointOnMap = (api: BaiduMapApi, position: BMapPoint): Promise<BMapPoint> =>
  new Promise((done, fail) =>
    new api.Convertor().translate([position], gps, baidu, ({ status, points }) => {
      const point = points?.[0];
      if (point) done(point);
      else fail(new Error(`Baidu could not convert the position: ${status}`));
    }),
  );

/** Returns nothing if Baidu's server doesn't know the place or doesn't respond: a map needs only the position. */
async function addressAt(api: BaiduMapApi, point: BMapPoint): Promise<BaiduPosition> {
  const answer = new Promise<BMapAddress | null>(done => new api.Geocoder().getLocation(point, done));
  const found = await pluginAnswer(answer, null);
  if (!found) return {};
  const { city, district, street, streetNumber } = found.addressComponents;
  return { city, locationDescribe: [district, street, streetNumber].join('') || found.address };
}
