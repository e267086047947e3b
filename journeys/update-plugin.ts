import type { Page } from '@playwright/test';

interface Options {
  bundleId: string;
  url: string;
}

/**
 * Behaves like the plug-in that downloads and installs new web content, and like the update server. All releases
 * have the content of the phone build.
 */
export class UpdatePlugin {
  /** The newest release on the update server. */
  readonly latest = '2999.01.01-00.00.00';
  /** The release that is running. Null for the web content that the app was installed with. */
  current: string | null = null;
  /** Completes the download: the plug-in has checked and unpacked the file. */
  unpack = (): void => undefined;

  private next: string | null = null;
  private failed: string | null = null;
  private readonly blocked: string[] = [];
  private readonly page: Page;
  private readonly emit: (event: string, data: unknown) => Promise<void>;

  constructor(page: Page, emit: UpdatePlugin['emit']) {
    this.page = page;
    this.emit = emit;
  }

  /** Starts the old web content again, as after `readyTimeout`. */
  rollBack(): void {
    this.failed = this.current;
    this.next = null;
    this.restart();
  }

  answer(name: string, options?: object): unknown {
    const { bundleId } = { ...options } as Options;
    switch (name) {
      case 'CapacitorHttp.get':
        return { status: 200, data: { release: this.latest, content_url: 'https://update.travel.example' } };
      case 'LiveUpdate.ready':
        return this.confirmStart();
      case 'LiveUpdate.getBlockedBundles':
        return { bundleIds: this.blocked };
      case 'LiveUpdate.getDownloadedBundles':
        return { bundleIds: [this.current, this.next].filter(Boolean) };
      case 'LiveUpdate.downloadBundle':
        return this.download();
      case 'LiveUpdate.setNextBundle':
        this.next = bundleId;
        return undefined;
      case 'LiveUpdate.reload':
        return this.restart();
      default:
        return undefined;
    }
  }

  private confirmStart() {
    const previousBundleId = this.failed;
    if (previousBundleId) this.blocked.push(previousBundleId);
    this.failed = null;
    return { currentBundleId: this.current, previousBundleId, rollback: !!previousBundleId };
  }

  private async download(): Promise<void> {
    const unpacked = new Promise<void>(done => (this.unpack = done));
    for (const progress of [0.4, 1]) await this.emit('LiveUpdate.downloadBundleProgress', { progress });
    await unpacked;
  }

  private restart(): void {
    this.current = this.next;
    void this.page.goto('/').catch(() => undefined);
  }
}
