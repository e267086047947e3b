import { Injectable, inject } from '@angular/core';
import { Platform } from '@ionic/angular/platform';
import { BehaviorSubject, Observable } from 'rxjs';
import { environment } from '../config/environment';
import { PlatformType } from '../constants/kinds';
import { iosDeviceNames } from './ios-device-names';

@Injectable({ providedIn: 'root' })
export class PlatformService {
  readonly platform = inject(Platform);

  private readonly ios = new BehaviorSubject(false);
  private readonly phoneX = new BehaviorSubject(false);

  constructor() {
    void this.platform.ready().then(() => {
      if (!this.isIos()) return;
      this.phoneX.next(this.platform.width() === 375 && this.platform.height() === 812);
      this.ios.next(true);
    });
  }

  /** True if the app is installed on a phone, false in a browser. */
  get isMobile(): boolean {
    return this.platform.is('mobile') && environment.platform !== PlatformType.web;
  }

  get isInWechat(): boolean {
    return navigator.userAgent.includes('MicroMessenger');
  }

  /**
   * Phones by Huawei with HarmonyOS 5 or later count as Android, too. Their user agent contains "OpenHarmony", but
   * not "Android".
   */
  isAndroid(): boolean {
    return this.platform.is(PlatformType.android) || navigator.userAgent.includes('OpenHarmony');
  }

  isIos(): boolean {
    return this.platform.is(PlatformType.ios);
  }

  getIsIos(): Observable<boolean> {
    return this.ios.asObservable();
  }

  /** Emits true for an iPhone with a screen of 375 × 812, such as the iPhone X. */
  getIsPhoneX(): Observable<boolean> {
    return this.phoneX.asObservable();
  }

  getDeviceName(model: string): string | undefined {
    return this.isAndroid() ? model : iosDeviceNames.get(model);
  }
}
