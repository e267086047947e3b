import { Injectable, inject } from '@angular/core';
import { ToastController } from '@app/core/feedback/overlay-controllers';
import {
  EMPTY,
  Observable,
  ReplaySubject,
  catchError,
  defer,
  filter,
  firstValueFrom,
  map,
  of,
  switchMap,
  take,
  tap,
  timeout,
  timer,
} from 'rxjs';
import { environment } from '../config/environment';
import { BaiduLocation, BaiduPosition } from '../device/baidu-location';
import { BaiduMap, BMapLocalCity } from '../device/baidu-map';
import { DeviceGeolocation } from '../device/geolocation';
import { NativeSettings } from '../device/native-settings';
import { pluginAnswer } from '../device/plugin-answer';
import { AlertService } from '../feedback/alert.service';
import { PlatformService } from '../navigation/platform.service';
import { locationReason } from './location-reason';

export interface NetworkLocation {
  city?: string;
  latitude?: number;
  longitude?: number;
  cityCode?: number;
}
export interface GeocodedAddress {
  /** `longitude` and `latitude` are empty strings if the address was not found. */
  longitude: number | '';
  latitude: number | '';
  city: string;
}
export interface AddressInfo {
  address: BaiduPosition | { city: string; locationDescribe: string };
}

const fixTimeout = 3000;
/**
 * Milliseconds to wait for the phone's position, or for the map service that finds the city of the IP
 * address. Either may never respond.
 */
const answerLimit = 5000;
/** Milliseconds to wait for the permission: the user has to read the request first. */
const permissionLimit = 60_000;
const fallbackCity = '深圳';

const isFix = (position: BaiduPosition): boolean =>
  !!Number(position?.latitude) && !!Number(position?.longitude) && !!position.city;

/** The user's location: from the device if permitted, else from the IP address. */
@Injectable({ providedIn: 'root' })
export class GeoLocationService {
  private readonly platform = inject(PlatformService);
  private readonly alert = inject(AlertService);
  private readonly toasts = inject(ToastController);
  private readonly deviceLocation = inject(DeviceGeolocation);
  private readonly baiduLocation = inject(BaiduLocation);
  private readonly map = inject(BaiduMap);
  private readonly settings = inject(NativeSettings);
  private readonly addressInfo = new ReplaySubject<AddressInfo>(1);

  get isMapReady(): boolean {
    return !!this.map.api;
  }

  /** Emits true once the map API has loaded. */
  watchMapIsReady(): Observable<boolean> {
    if (this.isMapReady) return of(true);
    return timer(10, 10).pipe(
      filter(() => this.isMapReady),
      map(() => true),
      take(1),
    );
  }

  /**
   * Emits whether the app has permission. If it hasn't, an alert offers to open the settings, unless this was the
   * first request: Apple refuses apps that show such an alert right after the user's refusal.
   */
  requestPermission(): Observable<boolean> {
    if (environment.platform === 'web') return of(false);
    return defer(() => this.mayAskWithoutTap()).pipe(
      switchMap(isFirstRequest =>
        defer(() => this.requestDevicePermission()).pipe(
          timeout({ first: permissionLimit, with: () => of(false) }),
          tap(isGranted => {
            if (!isGranted && !isFirstRequest) this.alertNoPermission();
          }),
        ),
      ),
    );
  }

  /**
   * False if the user has refused the permission, and on the web. Without a tap by the user, pages then call
   * `getAddressQuietly`.
   */
  async mayAskWithoutTap(): Promise<boolean> {
    return environment.platform !== 'web' && this.deviceLocation.mayAskWithoutTap();
  }

  getAddress(alertOnFailure = false): Observable<BaiduPosition | NetworkLocation> {
    return this.requestPermission().pipe(
      switchMap(isGranted =>
        isGranted ? this.getAddressDetailBySdk(alertOnFailure) : this.getLocationByIp(),
      ),
    );
  }

  /** For pages that use the location without a tap by the user: requests no permission and shows no error. */
  getAddressQuietly(): Observable<BaiduPosition | NetworkLocation> {
    const isAllowed =
      environment.platform === 'web' ? of(false) : defer(() => this.deviceLocation.isAllowed());
    return isAllowed.pipe(
      switchMap(allowed => (allowed ? this.getAddressDetailBySdk() : this.getLocationByIp())),
    );
  }

  /**
   * Emits the phone's position, or completes without a value if the phone can't find it. While the script of
   * Baidu's map hasn't loaded, emits `{}`: the caller then continues without a position, and the user sees no
   * error.
   */
  getAddressDetailBySdk(alertOnFailure = false): Observable<BaiduPosition> {
    if (!this.isMapReady) return of({});
    return this.positionOfDevice().pipe(
      filter(position => {
        if (isFix(position)) return true;
        console.log('定位失败:', position);
        if (alertOnFailure) this.alertFailure();
        return false;
      }),
      catchError((error: unknown) => {
        console.log('定位失败:', error);
        if (alertOnFailure) this.alertFailure();
        return EMPTY;
      }),
    );
  }

  getLocationByIp(): Observable<NetworkLocation> {
    return this.cityOfNetwork().pipe(
      map(city =>
        city
          ? {
              city: city.name,
              latitude: city.center?.lat,
              longitude: city.center?.lng,
              cityCode: city.code,
            }
          : {},
      ),
    );
  }

  getAddressInfoByAddressDesc(city: string, address: string): Observable<GeocodedAddress> {
    const nothing: GeocodedAddress = { longitude: '', latitude: '', city };
    const { api } = this.map;
    if (!api || !address) return of(nothing);
    return new Observable(subscriber => {
      new api.Geocoder().getPoint(
        address,
        point => {
          subscriber.next(point ? { longitude: point.lng, latitude: point.lat, city } : nothing);
          subscriber.complete();
        },
        city,
      );
    });
  }

  /** Emits the short name of the city that belongs to the IP address, or an empty string. */
  getCityByIp(): Observable<string> {
    return this.cityOfNetwork().pipe(map(city => (city?.name ?? '').replace('市', '')));
  }

  /** Determines the location and emits it through `getAddressInfo`. */
  async getLocationByBaiduSdk(): Promise<void> {
    await this.platform.platform.ready();
    const address = (await this.fixOfDevice()) ?? {
      city: (await firstValueFrom(this.getCityByIp())) || fallbackCity,
      locationDescribe: '',
    };
    this.addressInfo.next({ address });
  }

  getAddressInfo(): Observable<AddressInfo> {
    return this.addressInfo.asObservable();
  }

  private async fixOfDevice(): Promise<BaiduPosition | undefined> {
    if (!this.baiduLocation.present) return undefined;
    try {
      if (!(await this.requestDevicePermission())) return undefined;
      const position = await firstValueFrom(this.positionOfDevice());
      if (!position.errorCode) return position;
      console.log('定位失败,从ip定位', JSON.stringify(position));
    } catch (error) {
      console.log('定位失败,从ip定位', JSON.stringify(error));
    }
    return undefined;
  }

  private positionOfDevice(): Observable<BaiduPosition> {
    return defer(() => this.baiduLocation.getCurrentPosition({ timeout: fixTimeout })).pipe(
      timeout({ first: answerLimit }),
    );
  }

  private cityOfNetwork(): Observable<BMapLocalCity | undefined> {
    const { api } = this.map;
    if (!api) return of(undefined);
    const city$ = new Observable<BMapLocalCity | undefined>(subscriber => {
      new api.LocalCity().get(city => {
        console.log('getCityNameByIp:', city);
        // For an unknown IP address, Baidu returns the whole country.
        subscriber.next(city?.name === '全国' ? undefined : city);
        subscriber.complete();
      });
    });
    return city$.pipe(timeout({ first: answerLimit, with: () => of(undefined) }));
  }

  private async requestDevicePermission(): Promise<boolean> {
    if (this.platform.isAndroid()) return this.requestAndroidPermission();
    if (!this.platform.isIos()) return false;
    if (await this.deviceLocation.isAllowed()) return true;
    // Requesting the position makes iOS ask for permission. It may time out even if the user agrees.
    await this.deviceLocation.getCurrentPosition().catch(() => undefined);
    return this.deviceLocation.isAllowed();
  }

  private async requestAndroidPermission(): Promise<boolean> {
    const request = () => this.deviceLocation.requestLocationPermission().catch(() => false);
    let isGranted: boolean;
    try {
      isGranted = await this.deviceLocation.checkCoarseLocation();
    } catch {
      return request();
    }
    if (isGranted) return true;
    const toast = await this.showPermissionReason();
    try {
      return await request();
    } finally {
      void toast.dismiss();
    }
  }

  private async showPermissionReason(): Promise<HTMLIonToastElement> {
    const toast = await this.toasts.create({
      header: '定位权限说明',
      message: locationReason,
      position: 'top',
      cssClass: 'toast-css',
      buttons: [{ side: 'end', text: '关闭', role: 'cancel' }],
    });
    await toast.present();
    return toast;
  }

  private alertNoPermission(): void {
    this.alert.show({
      message: '需要打开定位权限',
      backdropDismiss: false,
      buttons: [
        { text: '知道了', role: 'cancel' },
        { text: '打开权限', handler: () => void this.openPermission() },
      ],
    });
  }

  /** Opens the app's permissions or, if the phone's location services are off, their switch. */
  private async openPermission(): Promise<void> {
    // The check fails if location services are off.
    const check = this.deviceLocation.checkCoarseLocation().then(() => 'app' as const);
    await this.settings.open(await pluginAnswer(check, 'location'));
  }

  private alertFailure(): void {
    void this.alert.showAlertWithCustomOptions({
      message: '定位失败，请检查网络或是否是开启定位权限',
      noText: '再想想',
      okText: '去开启',
      okCallback: () => void this.settings.open('location'),
    });
  }
}
