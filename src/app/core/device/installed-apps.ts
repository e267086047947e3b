import { Injectable } from '@angular/core';
import { registerPlugin } from '@capacitor/core';

/** What the native shells offer under the name "AppLauncher". */
interface AppLauncherPlugin {
  canOpenUrl(options: { url: string }): Promise<{ value: boolean }>;
}
const plugin = registerPlugin<AppLauncherPlugin>('AppLauncher');

@Injectable({ providedIn: 'root' })
export class InstalledApps {
  /** Asks for the package of an Android app, or for the link scheme of an iOS one. Fails in a browser. */
  async has(packageOrScheme: string): Promise<boolean> {
    return (await plugin.canOpenUrl({ url: packageOrScheme })).value;
  }
}
