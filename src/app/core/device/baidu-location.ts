import { Injectable } from '@angular/core';
import { Capacitor, registerPlugin } from '@capacitor/core';

export interface BaiduPosition {
  latitude?: number;
  longitude?: number;
  city?: string;
  /** Set if the position could not be determined. */
  errorCode?: number | string;
  [field: string]: unknown;
}

/** Interface of the native plug-in "BaiduLocation". */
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
