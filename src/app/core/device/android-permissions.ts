import { Injectable } from '@angular/core';

/** Android's permission for the approximate location. Both methods return whether it is granted. */
@Injectable({ providedIn: 'root' })
export class AndroidPermissions {
  async checkCoarseLocation(): Promise<boolean> {
    const { Geolocation } = await import('@capacitor/geolocation');
    return (await Geolocation.checkPermissions()).coarseLocation === 'granted';
  }

  async requestCoarseLocation(): Promise<boolean> {
    const { Geolocation } = await import('@capacitor/geolocation');
    const answer = await Geolocation.requestPermissions({ permissions: ['coarseLocation'] });
    return answer.coarseLocation === 'granted';
  }
}
