import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { pluginAnswer } from './plugin-answer';

const load = () => import('@capacitor/app-launcher');

@Injectable({ providedIn: 'root' })
export class InstalledApps {
  /** Asks for the package of an Android app, or for the link scheme of an iOS one. A browser knows of none. */
  async has(packageOrScheme: string): Promise<boolean> {
    if (!Capacitor.isNativePlatform()) return false;
    const { AppLauncher } = await load();
    return (await pluginAnswer(AppLauncher.canOpenUrl({ url: packageOrScheme }), { value: false })).value;
  }

  /** Whether the phone has opened the address; a browser does not tell. */
  async open(url: string): Promise<boolean | undefined> {
    if (!Capacitor.isNativePlatform()) return undefined;
    return (await (await load()).AppLauncher.openUrl({ url })).completed;
  }
}
