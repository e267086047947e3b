import { Injectable } from '@angular/core';
import { pluginAnswer } from './plugin-answer';

/** The position as the device itself knows it; asking makes iOS ask the user for permission. */
@Injectable({ providedIn: 'root' })
export class DeviceGeolocation {
  /** Whether the app may know the position; the user is not asked. */
  async isAllowed(): Promise<boolean> {
    const { Geolocation } = await import('@capacitor/geolocation');
    // Fails where the phone has switched off its location.
    const answer = await pluginAnswer(Geolocation.checkPermissions(), undefined);
    return answer?.location === 'granted' || answer?.coarseLocation === 'granted';
  }

  /** Counted from the user's answer on, it takes a second at most. */
  async getCurrentPosition(): Promise<{ latitude: number; longitude: number }> {
    const { Geolocation } = await import('@capacitor/geolocation');
    const { latitude, longitude } = (await Geolocation.getCurrentPosition({ timeout: 1000 })).coords;
    return { latitude, longitude };
  }
}
