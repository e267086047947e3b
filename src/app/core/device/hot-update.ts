import { Injectable } from '@angular/core';
import { Capacitor, PluginListenerHandle, registerPlugin } from '@capacitor/core';
import { EMPTY, Observable } from 'rxjs';
import { pluginAnswer } from './plugin-answer';
import { pluginEvents } from './plugin-events';

export interface DownloadProgress {
  total: number | string;
  current: number | string;
}
export interface ShellVersion {
  /** Version of the app that the user has installed from the store. Hot updates don't change it. */
  appVersion: string;
}

interface Events {
  downloadProgress: DownloadProgress;
  nothingToUpdate: unknown;
  updateLoadFailed: unknown;
  beforeInstall: unknown;
  updateInstalled: unknown;
  updateInstallFailed: unknown;
  assetsInstallationError: { details?: unknown };
}

/** Interface of the native plug-in "HotUpdate". */
interface HotUpdatePlugin {
  fetchUpdate(options: { 'config-file': string }): Promise<void>;
  installUpdate(options: { reload: boolean }): Promise<void>;
  addListener<K extends keyof Events>(
    event: K,
    listener: (event: Events[K]) => void,
  ): Promise<PluginListenerHandle>;
}
const plugin = registerPlugin<HotUpdatePlugin>('HotUpdate');

/** Downloads and installs new web content on phones. In a browser it does nothing. */
@Injectable({ providedIn: 'root' })
export class HotUpdate {
  private readonly present = Capacitor.isPluginAvailable('HotUpdate');

  readonly progress$ = this.on('downloadProgress');
  readonly nothingToUpdate$ = this.on('nothingToUpdate');
  readonly loadFailed$ = this.on('updateLoadFailed');
  readonly beforeInstall$ = this.on('beforeInstall');
  readonly installed$ = this.on('updateInstalled');
  readonly installFailed$ = this.on('updateInstallFailed');
  readonly assetsError$ = this.on('assetsInstallationError');

  async fetchUpdate(options: { 'config-file': string }): Promise<void> {
    if (!this.present) throw new Error('Hot update needs the app shell.');
    await plugin.fetchUpdate(options);
  }

  async installUpdate(options: { reload: boolean }): Promise<void> {
    if (this.present) await plugin.installUpdate(options);
  }

  /** Returns undefined in a browser, or if the phone's plug-in doesn't respond. */
  async getVersionInfo(): Promise<ShellVersion | undefined> {
    if (!Capacitor.isNativePlatform()) return undefined;
    const { App } = await import('@capacitor/app');
    const info = await pluginAnswer(App.getInfo(), undefined);
    return info && { appVersion: info.version };
  }

  private on<K extends keyof Events>(event: K): Observable<Events[K]> {
    return this.present ? pluginEvents(listener => plugin.addListener(event, listener)) : EMPTY;
  }
}
