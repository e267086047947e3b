import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { hasConsent } from '../session/consent';
import { pluginAnswer } from './plugin-answer';

/** Values that the phone doesn't return are empty strings. */
export interface DeviceDetails {
  manufacturer: string;
  /** On iOS the maker's identifier, such as "iPhone10,3". */
  model: string;
  platform: string;
  /** Version of the operating system. */
  version: string;
  /** Empty in a browser, and before the user has accepted the privacy policy. */
  uuid: string;
}

@Injectable({ providedIn: 'root' })
export class DeviceInfo {
  private details?: Promise<Omit<DeviceDetails, 'uuid'>>;
  private uuid?: Promise<string>;

  async get(): Promise<DeviceDetails> {
    const mayIdentify = Capacitor.isNativePlatform() && hasConsent();
    const [details, uuid] = await Promise.all([
      (this.details ??= this.readDetails()),
      mayIdentify ? (this.uuid ??= this.readId()) : '',
    ]);
    return { ...details, uuid };
  }

  private async readDetails(): Promise<Omit<DeviceDetails, 'uuid'>> {
    const { Device } = await import('@capacitor/device');
    const info = await pluginAnswer(Device.getInfo(), undefined);
    return {
      manufacturer: info?.manufacturer ?? '',
      model: info?.model ?? '',
      platform: info?.platform ?? '',
      version: info?.osVersion ?? '',
    };
  }

  private async readId(): Promise<string> {
    const { Device } = await import('@capacitor/device');
    return (await pluginAnswer(Device.getId(), undefined))?.identifier ?? '';
  }
}
