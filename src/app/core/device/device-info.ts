import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { pluginAnswer } from './plugin-answer';

/** Empty texts for what the phone doesn't tell. */
export interface DeviceDetails {
  manufacturer: string;
  /** On iOS the maker's identifier, such as "iPhone10,3". */
  model: string;
  platform: string;
  /** Version of the operating system. */
  version: string;
  /** Empty in a browser. */
  uuid: string;
}

@Injectable({ providedIn: 'root' })
export class DeviceInfo {
  private details?: Promise<DeviceDetails>;

  get(): Promise<DeviceDetails> {
    return (this.details ??= this.read());
  }

  private async read(): Promise<DeviceDetails> {
    const { Device } = await import('@capacitor/device');
    const [info, id] = await Promise.all([
      pluginAnswer(Device.getInfo(), undefined),
      Capacitor.isNativePlatform() ? pluginAnswer(Device.getId(), undefined) : undefined,
    ]);
    return {
      manufacturer: info?.manufacturer ?? '',
      model: info?.model ?? '',
      platform: info?.platform ?? '',
      version: info?.osVersion ?? '',
      uuid: id?.identifier ?? '',
    };
  }
}
