import { Injectable } from '@angular/core';

/** The position as the device itself knows it; asking makes iOS ask the user for permission. */
@Injectable({ providedIn: 'root' })
export class DeviceGeolocation {
  async getCurrentPosition(): Promise<{ latitude: number; longitude: number }> {
    const { Geolocation } = await import('@capacitor/geolocation');
    const { latitude, longitude } = (await Geolocation.getCurrentPosition()).coords;
    return { latitude, longitude };
  }
}
