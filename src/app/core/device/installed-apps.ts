import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { pluginAnswer } from './plugin-answer';

const load = () => import('@capacitor/app-launcher');

@Injectable({ providedIn: 'root' })
export class InstalledApps {
  /** Whether an app is installed, named by its Android package or iOS URL scheme. False in a browser. */
  async has(packageOrScheme: string): Promise<boolean> {
    if (!Capacitor.isNativePlatform()) return false;
    const { AppLauncher } = await load();
    return (await pluginAnswer(AppLauncher.canOpenUrl({ url: packageOrScheme }), { value: false })).value;
  }

  /**
   * Lets the phone open an address, for example a `tel:` link in its dialler. Returns whether that worked. In
   * a browser, the method does nothing and returns undefined.
   */
  async open(url: string): Promise<boolean | undefined> {
    if (!Capacitor.isNativePlatform()) return undefined;
    return (await (await load()).AppLauncher.openUrl({ url })).completed;
  }
}
