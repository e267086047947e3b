import { Injectable, inject } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { Capacitor, CapacitorHttp, registerPlugin } from '@capacitor/core';
import type { LiveUpdatePlugin, ReadyResult } from '@capawesome/capacitor-live-update';
import { Observable, Subject, filter, firstValueFrom, fromEvent, map, merge, takeUntil } from 'rxjs';
import { consent$ } from '../session/consent';
import { pluginAnswer } from './plugin-answer';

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

/** The file `chcp.json` of the update server, which `scripts/release.mjs` writes. */
interface Release {
  /** Time of the build, such as "2027.01.05-11.13.01". As text, later releases are greater. */
  release: string;
  /** Folder of the zip file. */
  content_url: string;
  signature: string;
}

const liveUpdate = registerPlugin<LiveUpdatePlugin>('LiveUpdate');

/** Downloads and installs new web content on phones. In a browser it does nothing. */
@Injectable({ providedIn: 'root' })
export class HotUpdate {
  /** A field, so that tests can replace the plug-in. */
  private readonly plugin = liveUpdate;
  private readonly present = Capacitor.isPluginAvailable('LiveUpdate');
  private readonly events = new Subject<Partial<Events>>();
  private readonly start = this.present ? this.confirmStart(inject(Router)) : undefined;
  private download?: Promise<void>;
  private restart?: Promise<void>;
  private isInstalled = false;
  /** The release that the plug-in has downloaded but not accepted, for example because of its signature. */
  private refused?: string;

  readonly progress$ = this.on('downloadProgress');
  readonly nothingToUpdate$ = this.on('nothingToUpdate');
  readonly loadFailed$ = this.on('updateLoadFailed');
  readonly beforeInstall$ = this.on('beforeInstall');
  readonly installed$ = this.on('updateInstalled');
  readonly installFailed$ = this.on('updateInstallFailed');
  readonly assetsError$ = this.on('assetsInstallationError');

  /** Downloads the newest release, unless the app has it already. The next start of the app then uses it. */
  async fetchUpdate(options: { 'config-file': string }): Promise<void> {
    if (!this.present) throw new Error('Hot update needs the app shell.');
    // The user may return to the app, which checks for updates again, while a download is running.
    this.download ??= this.load(options['config-file']).finally(() => (this.download = undefined));
    await this.download;
  }

  /** With `reload`, restarts the app at once, if a new release has been downloaded. */
  async installUpdate({ reload }: { reload: boolean }): Promise<void> {
    if (!reload || !this.isInstalled) return;
    try {
      // `UpgradeService` and the progress window both call this method, but the app must restart only once.
      await (this.restart ??= this.plugin.reload());
    } catch (error) {
      this.restart = undefined;
      this.events.next({ updateInstallFailed: error });
      throw error;
    }
  }

  /** Returns undefined in a browser, or if the phone's plug-in doesn't respond. */
  async getVersionInfo(): Promise<ShellVersion | undefined> {
    if (!Capacitor.isNativePlatform()) return undefined;
    const { App } = await import('@capacitor/app');
    const info = await pluginAnswer(App.getInfo(), undefined);
    return info && { appVersion: info.version };
  }

  /**
   * Reports to the plug-in that the app has opened its first page. Without this call, the plug-in goes back to
   * the web content of the installed app after `readyTimeout`, and blocks the release. If the user leaves the
   * app while it starts, the phone stops it and the time limit passes, so the call must come before.
   */
  private async confirmStart(router: Router): Promise<ReadyResult> {
    const opened$ = router.events.pipe(filter(event => event instanceof NavigationEnd));
    const isHidden = () => document.visibilityState === 'hidden';
    const left$ = fromEvent(document, 'visibilitychange').pipe(
      filter(isHidden),
      // A reload hides the page, too, but only after `pagehide`.
      takeUntil(fromEvent(window, 'pagehide')),
    );
    // The first page may open, or the user may leave, before this code has loaded.
    await (router.navigated || isHidden() || firstValueFrom(merge(opened$, left$)));
    const result = await this.plugin.ready();
    if (result?.rollback) this.events.next({ assetsInstallationError: { details: result.previousBundleId } });
    return result;
  }

  private async load(configUrl: string): Promise<void> {
    // With each download, the plug-in sends an id of the phone.
    await firstValueFrom(consent$.pipe(filter(isGiven => isGiven)));
    try {
      const latest = await this.readLatest(configUrl);
      const { release } = latest;
      if (!(await this.isWanted(release))) return this.events.next({ nothingToUpdate: release });
      const { bundleIds } = await this.plugin.getDownloadedBundles();
      if (!bundleIds.includes(release)) await this.loadBundle(latest);
      this.events.next({ beforeInstall: release });
      await this.plugin.setNextBundle({ bundleId: release });
      this.isInstalled = true;
      this.events.next({ updateInstalled: release });
      this.reportProgress(100);
    } catch (error) {
      this.events.next({ updateLoadFailed: String(error) });
      throw error;
    }
  }

  private async readLatest(url: string): Promise<Release> {
    // `fetch` would need the update server's permission for requests of other origins.
    const { data, status } = await CapacitorHttp.get({
      url,
      // Without a new address, iPhones may return an old file from their cache.
      params: { time: String(Date.now()) },
      responseType: 'json',
      connectTimeout: 10_000,
      readTimeout: 10_000,
    });
    if (!data?.release) throw new Error(`${url} has no release (HTTP ${status})`);
    return data;
  }

  private async isWanted(release: string): Promise<boolean> {
    // A release that didn't start is blocked only at the next start, by `ready`.
    const started = await this.start;
    const { bundleIds: blocked } = await this.plugin.getBlockedBundles();
    if ([...blocked, this.refused, started?.currentBundleId].includes(release)) return false;
    // `currentBundleId` is the name that the update server has given to the running release. It may have named an
    // old release like a future one, since the signature covers only the files in the zip, such as `chcp.json`.
    const running: Release = await (await fetch('chcp.json')).json();
    return release > running.release;
  }

  private async loadBundle({ release, content_url, signature }: Release): Promise<void> {
    let percent = 0;
    const listener = await this.plugin.addListener('downloadBundleProgress', ({ progress }) => {
      // The progress window opens at 0, which the plug-in doesn't report.
      if (!percent) this.reportProgress(0);
      percent = Math.max(1, Math.floor(progress * 100));
      // At 100%, the plug-in still has to check and unpack the file.
      this.reportProgress(Math.min(99, percent));
    });
    try {
      const url = `${content_url}/${release}.zip`;
      await this.plugin.downloadBundle({ url, bundleId: release, signature });
    } catch (error) {
      if (percent === 100) this.refused = release;
      throw error;
    } finally {
      void listener.remove();
    }
  }

  private reportProgress(current: number): void {
    this.events.next({ downloadProgress: { total: 100, current } });
  }

  private on<K extends keyof Events>(name: K): Observable<Events[K]> {
    return this.events.pipe(
      filter(event => name in event),
      map(event => event[name] as Events[K]),
    );
  }
}
