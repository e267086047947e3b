import { Injectable } from '@angular/core';
import { Capacitor, registerPlugin } from '@capacitor/core';

export interface BaiduPosition {
  latitude?: number;
  longitude?: number;
  city?: string;
  /** Present when the position could not be found. */
  errorCode?: number | string;
  [field: string]: unknown;
}

/** What the native shells implement under the name "BaiduLocation". */
interface BaiduLocationPlugin {
  getCurrentPosition(options: { timeout: number }): Promise<BaiduPosition>;
}
const plugin = registerPlugin<BaiduLocationPlugin>('BaiduLocation');

@Injectable({ providedIn: 'root' })
export class BaiduLocation {
  get present(): boolean {
    return Capacitor.isPluginAvailable('BaiduLocation');
  }

  async getCurrentPosition(options: { timeout: number }): Promise<BaiduPosition> {
    return plugin.getCurrentPosition(options);
  }
}
