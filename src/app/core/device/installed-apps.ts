import { Injectable } from '@angular/core';
import { Capacitor, registerPlugin } from '@capacitor/core';

/** What the native shells offer under the name "AppLauncher". */
interface AppLauncherPlugin {
  canOpenUrl(options: { url: string }): Promise<{ value: boolean }>;
  openUrl(options: { url: string }): Promise<{ completed: boolean }>;
}
const plugin = registerPlugin<AppLauncherPlugin>('AppLauncher');

@Injectable({ providedIn: 'root' })
export class InstalledApps {
  /** Asks for the package of an Android app, or for the link scheme of an iOS one. Fails in a browser. */
  async has(packageOrScheme: string): Promise<boolean> {
    return (await plugin.canOpenUrl({ url: packageOrScheme })).value;
  }

  /** Whether the phone has opened the address; a browser does not tell. */
  async open(url: string): Promise<boolean | undefined> {
    if (!Capacitor.isPluginAvailable('AppLauncher')) return undefined;
    return (await plugin.openUrl({ url })).completed;
  }
}
