import { Injectable } from '@angular/core';
import { pluginAnswer } from './plugin-answer';

const maximumAge = 10 * 60_000;
/** The plug-in's codes for "no position" and "timeout". After the others, it may ask the user a second time. */
const codesWithoutPosition = ['OS-PLUG-GLOC-0002', 'OS-PLUG-GLOC-0010'];

@Injectable({ providedIn: 'root' })
export class DeviceGeolocation {
  /** Whether the app has permission. Doesn't ask the user. */
  async isAllowed(): Promise<boolean> {
    const { Geolocation } = await import('@capacitor/geolocation');
    // Fails if location services are switched off.
    const answer = await pluginAnswer(Geolocation.checkPermissions(), undefined);
    return answer?.location === 'granted' || answer?.coarseLocation === 'granted';
  }

  /**
   * False if the user has refused permission: the app may then ask again only after a tap. After the first refusal,
   * Android returns "prompt-with-rationale".
   */
  async mayAskWithoutTap(): Promise<boolean> {
    const { Geolocation } = await import('@capacitor/geolocation');
    // Fails if location services are switched off.
    const answer = await pluginAnswer(Geolocation.checkPermissions(), undefined);
    return answer?.coarseLocation === 'granted' || answer?.coarseLocation === 'prompt';
  }

  /** Whether the user has granted Android's permission for the approximate location. */
  async checkCoarseLocation(): Promise<boolean> {
    const { Geolocation } = await import('@capacitor/geolocation');
    return (await Geolocation.checkPermissions()).coarseLocation === 'granted';
  }

  /**
   * Asks the user for Android's permission for the exact location. Returns true also if the user allows only the
   * approximate one, which Android 12 and later offer as well.
   */
  async requestLocationPermission(): Promise<boolean> {
    const { Geolocation } = await import('@capacitor/geolocation');
    const answer = await Geolocation.requestPermissions({ permissions: ['location'] });
    return answer.coarseLocation === 'granted';
  }

  /**
   * Returns the position. If the device needs more than `timeout` ms for it, not counting the time in which the
   * user gives permission, returns one of the last ten minutes. Fails if there is none.
   */
  async getCurrentPosition(timeout = 1000): Promise<{ latitude: number; longitude: number }> {
    const { Geolocation } = await import('@capacitor/geolocation');
    const position = await Geolocation.getCurrentPosition({ timeout }).catch((error: { code?: string }) => {
      if (!codesWithoutPosition.includes(error.code ?? '')) throw error;
      // Indoors, a phone that relies on GPS finds no new position. With `maximumAge` in the first call, Android
      // would return an old position even if it has a new one. iPhones ignore it, and try for another second.
      return Geolocation.getCurrentPosition({ timeout: 1000, maximumAge });
    });
    const { latitude, longitude } = position.coords;
    return { latitude, longitude };
  }
}
