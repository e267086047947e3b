import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';

export type SettingsPage = 'location' | 'network' | 'app';

/** Opens a page of the phone's own settings. */
@Injectable({ providedIn: 'root' })
export class NativeSettings {
  async open(page: SettingsPage): Promise<void> {
    if (!Capacitor.isNativePlatform()) return;
    const {
      AndroidSettings,
      IOSSettings,
      NativeSettings: plugin,
    } = await import('capacitor-native-settings');
    const optionAndroid = {
      location: AndroidSettings.Location,
      network: AndroidSettings.Wireless,
      app: AndroidSettings.ApplicationDetails,
    }[page];
    // iOS only lets an app open its own settings page.
    await plugin.open({ optionAndroid, optionIOS: IOSSettings.App });
  }
}
