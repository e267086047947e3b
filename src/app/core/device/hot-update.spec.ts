/*
 * Drives `HotUpdate` with a fake plug-in, a replaced `fetch` and a fake router. `beforeEach`
 * creates a service and puts the fake plug-in into its field. A test then usually opens the first
 * page, which lets `ready` run, and awaits `fetchUpdate`. The outcome shows in the fake's `next`
 * and in the calls it has recorded. Consent is shared by the whole file, so it is given again
 * before each test and withdrawn at the end.
 */
import { TestBed } from '@angular/core/testing';
import { setVisibility } from '@testing/absence';
import { FakeNavigation, provideNavigation } from '@testing/navigation';
import { NavigationEnd, Router } from '@angular/router';
import { Capacitor } from '@capacitor/core';
import { setConsent } from '../session/consent';
import { HotUpdate } from './hot-update';

const options = { 'config-file': 'https://update.example/android/chcp.json' };
const builtIn = '2027.01.05-08.00.00';
const newest = '2027.02.01-08.00.00';

/** Behaves like the native plug-in, which holds a release only after it has checked and unpacked it. */
class FakePlugin {
  /** The name that the update server has given to the running release. Null for the built-in content. */
  current: string | null = null;
  /** The release name in the running content. */
  content = builtIn;
  /** The release that has not started the last time. */
  failed?: string;
  /**
   * `ready` adds `failed` to this list, so a release that has just failed isn't blocked until
   * `ready` has run.
   */
  blocked: string[] = [];
  downloaded: string[] = [];
  /**
   * The release that the next start would use. Undefined as long as nothing has been installed.
   */
  next?: string;
  /** Percentages that the plug-in reports for a download. */
  progress = [30, 100];
  /**
   * Runs between the last progress report and the moment when the release counts as downloaded.
   * Tests replace it to hold a download open or to make it fail.
   */
  unpack = async () => {};
  private listener = (_event: { progress: number }) => {};

  readonly ready = vi.fn(async () => {
    if (this.failed) this.blocked.push(this.failed);
    return { currentBundleId: this.current, previousBundleId: this.failed ?? null, rollback: !!this.failed };
  });
  readonly reload = vi.fn(async () => undefined);
  readonly getBlockedBundles = async () => ({ bundleIds: this.blocked });
  readonly getDownloadedBundles = async () => ({ bundleIds: this.downloaded });
  readonly addListener = async (_name: string, listener: typeof this.listener) => {
    this.listener = listener;
    return { remove: async () => undefined };
  };
  /**
   * If `unpack` rejects, the release doesn't get into `downloaded`, so a later call may download
   * it again.
   */
  readonly downloadBundle = vi.fn(async ({ bundleId }: { bundleId: string }) => {
    if (this.downloaded.includes(bundleId)) throw new Error('bundle already exists.');
    this.progress.forEach(percent => this.listener({ progress: percent / 100 }));
    await this.unpack();
    this.downloaded.push(bundleId);
  });
  readonly setNextBundle = async ({ bundleId }: { bundleId: string }) => {
    if (!this.downloaded.includes(bundleId)) throw new Error('bundle not found.');
    this.next = bundleId;
  };
}

let plugin: FakePlugin;
let navigation: FakeNavigation;
let update: HotUpdate;
const request = vi.fn();

beforeEach(() => {
  vi.spyOn(Capacitor, 'isPluginAvailable').mockReturnValue(true);
  // In a browser, `CapacitorHttp` uses `fetch` too, so this function answers both requests:
  // "chcp.json" with the running content, other addresses with the newest release.
  request.mockReset().mockImplementation(async (url: string) => {
    const latest = { release: newest, content_url: 'https://update.example/android', signature: 'signed' };
    return Response.json(url === 'chcp.json' ? { release: plugin.content } : latest);
  });
  vi.stubGlobal('fetch', request);
  navigation = new FakeNavigation();
  TestBed.configureTestingModule({ providers: [provideNavigation(navigation)] });
  plugin = new FakePlugin();
  // `confirmStart` awaits something before it uses the plug-in, so a replacement in the same turn
  // is early enough for `ready`.
  update = Object.assign(TestBed.inject(HotUpdate), { plugin });
  setConsent(true);
});
afterAll(() => setConsent(false));

/**
 * Sends the event that `confirmStart` waits for. Without it, `fetchUpdate` would wait for `start`
 * and not end.
 */
const openFirstPage = () => navigation.events.next(new NavigationEnd(1, '/tabs', '/tabs'));

it('a new release is complete only when it is unpacked, and restarts the app once', async () => {
  const progress: unknown[] = [];
  update.progress$.subscribe(({ current }) => progress.push(current));
  let finish = () => {};
  plugin.unpack = () => new Promise(done => (finish = done));
  openFirstPage();
  // The second call joins the running download, so `downloadBundle` is called once.
  const checks = [update.fetchUpdate(options), update.fetchUpdate(options)];
  // The service itself adds the 0 before the first report of 30, and shows 100 as 99 while
  // `unpack` is still running.
  await vi.waitFor(() => expect(progress).toEqual([0, 30, 99]));
  // `isInstalled` is still false, so this returns without a restart.
  await update.installUpdate({ reload: true });
  expect(plugin.reload).not.toHaveBeenCalled();
  finish();
  await Promise.all(checks);
  expect([progress.at(-1), plugin.next]).toEqual([100, newest]);
  expect(plugin.downloadBundle.mock.calls).toEqual([
    [{ url: `https://update.example/android/${newest}.zip`, bundleId: newest, signature: 'signed' }],
  ]);
  await update.installUpdate({ reload: false });
  expect(plugin.reload).not.toHaveBeenCalled();
  await Promise.all([update.installUpdate({ reload: true }), update.installUpdate({ reload: true })]);
  expect(plugin.reload).toHaveBeenCalledOnce();
});

// The first four releases are rejected by name, before the running content is read. The last two
// fail the comparison as text: "2027.02.01-08.00.00" is less than "2027.02.01-08.00.01", and also
// less than "9999", because "2" sorts before "9".
it.each([
  ['has just failed to start', { failed: newest }],
  ['failed to start some time ago', { blocked: [newest] }],
  ['is running', { current: newest, content: newest, downloaded: [newest] }],
  ['has the name of the running one, but contains an older one', { current: newest, downloaded: [newest] }],
  ['is older than the running one', { current: '2027.02.01-08.00.01', content: '2027.02.01-08.00.01' }],
  ['is offered to a test build', { content: '9999' }],
])('a release that %s is not installed', async (_reason, state) => {
  Object.assign(plugin, state);
  const nothingToUpdate = vi.fn();
  update.nothingToUpdate$.subscribe(nothingToUpdate);
  const check = update.fetchUpdate(options);
  // The page opens only after the server has been asked. The check must therefore wait for
  // `ready`, which blocks the release that has just failed.
  await vi.waitFor(() => expect(request).toHaveBeenCalled());
  openFirstPage();
  await check;
  await update.installUpdate({ reload: true });
  expect(nothingToUpdate).toHaveBeenCalledOnce();
  expect([plugin.downloadBundle.mock.calls, plugin.next, plugin.reload.mock.calls]).toEqual([
    [],
    undefined,
    [],
  ]);
});

// After a failure at 30%, the service remembers nothing and tries again. After one at 100%, it
// keeps the name in `refused`, and the second call finds nothing to update.
it.each([
  ['is downloaded again after a lost connection', [30], 2],
  ['is not downloaded again if the phone has refused its signature', [100], 1],
])('a release %s', async (_title, progress, downloads) => {
  plugin.progress = progress;
  plugin.unpack = async () => Promise.reject(new Error('failed'));
  openFirstPage();
  await expect(update.fetchUpdate(options)).rejects.toThrow('failed');
  await update.fetchUpdate(options).catch(() => undefined);
  expect(plugin.downloadBundle).toHaveBeenCalledTimes(downloads);
});

it('a new release is installed after an old one that the update server has named like a future one', async () => {
  // The name "2999..." sorts after the newest release, but the service compares the release in the
  // running content, which is still `builtIn`.
  Object.assign(plugin, { current: '2999.01.01-00.00.00', downloaded: ['2999.01.01-00.00.00'] });
  openFirstPage();
  await update.fetchUpdate(options);
  expect(plugin.next).toBe(newest);
});

it('an earlier download is installed without another one', async () => {
  // The fake, like the plug-in, throws an error for a release that it already holds, so the
  // service must skip the download.
  plugin.downloaded = [newest];
  openFirstPage();
  await update.fetchUpdate(options);
  expect([plugin.next, plugin.downloadBundle.mock.calls]).toEqual([newest, []]);
});

it('the plug-in takes the release as working only once a page has opened', async () => {
  await Promise.resolve();
  expect(plugin.ready).not.toHaveBeenCalled();
  openFirstPage();
  await vi.waitFor(() => expect(plugin.ready).toHaveBeenCalledOnce());
});

it('the plug-in takes the release as working if the first page opened before this code had loaded', async () => {
  TestBed.resetTestingModule();
  // The navigation is over and sends no further event, so `navigated` alone has to let `ready`
  // run.
  const router = { navigated: true, events: navigation.events };
  TestBed.configureTestingModule({ providers: [{ provide: Router, useValue: router }] });
  Object.assign(TestBed.inject(HotUpdate), { plugin });
  await vi.waitFor(() => expect(plugin.ready).toHaveBeenCalledOnce());
});

it('the plug-in takes the release as working if the user leaves while the app starts, but not at a reload', async () => {
  onTestFinished(() => setVisibility('visible'));
  const { ready } = plugin;
  // Ends the service's watch for a hidden page, so the next line looks like a reload and not like
  // a user who leaves.
  window.dispatchEvent(new Event('pagehide'));
  setVisibility('hidden');
  await new Promise(done => setTimeout(done));
  expect(ready).not.toHaveBeenCalled();
  // Each start needs a new service, as the first one no longer watches the page after `pagehide`.
  const startApp = () => {
    TestBed.resetTestingModule();
    TestBed.configureTestingModule({ providers: [provideNavigation(navigation)] });
    Object.assign(TestBed.inject(HotUpdate), { plugin });
  };
  startApp();
  // The page was hidden before the service existed, so no event was needed. Below, the service
  // starts on a visible page and has to notice the change.
  await vi.waitFor(() => expect(ready).toHaveBeenCalledTimes(1));
  setVisibility('visible');
  startApp();
  setVisibility('hidden');
  await vi.waitFor(() => expect(ready).toHaveBeenCalledTimes(2));
});

it('nothing is downloaded before the user has accepted the privacy policy', async () => {
  setConsent(false);
  openFirstPage();
  const check = update.fetchUpdate(options);
  // Waits for a whole turn, so that a request sent too early would have shown up.
  await new Promise(done => setTimeout(done));
  expect(request).not.toHaveBeenCalled();
  setConsent(true);
  await check;
  expect(plugin.next).toBe(newest);
});

it('a failed restart can be repeated', async () => {
  openFirstPage();
  await update.fetchUpdate(options);
  // The service must forget the failed promise in `restart`, or the second call would fail with
  // the same error without reaching the plug-in.
  plugin.reload.mockRejectedValueOnce(new Error('failed'));
  await expect(update.installUpdate({ reload: true })).rejects.toThrow('failed');
  await update.installUpdate({ reload: true });
  expect(plugin.reload).toHaveBeenCalledTimes(2);
});
