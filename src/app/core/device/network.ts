/*
 * Reports the connection: `isOnline` reads the browser's flag at once, while `getType` asks a
 * plug-in and settles for "unknown" if that fails or takes over 2 seconds.
 */
import { Injectable } from '@angular/core';
import { pluginAnswer } from './plugin-answer';

@Injectable({ providedIn: 'root' })
export class NetworkInfo {
  get isOnline(): boolean {
    return navigator.onLine;
  }

  /** "wifi", "cellular", "none" or "unknown". */
  async getType(): Promise<string> {
    const { Network } = await import('@capacitor/network');
    return (await pluginAnswer(Network.getStatus(), undefined))?.connectionType ?? 'unknown';
  }
}
