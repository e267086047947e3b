/*
 * Tests `UpgradeService` and the progress window together, with subjects in place of the plug-in's
 * events and a mocked `show` in place of real windows. An update passed to `handleUpdate` starts
 * listening and downloading after 200 ms; the test then sends progress and checks which windows
 * were requested and how `installUpdate` was called. Tests that call `watchUpgrade` directly skip
 * the delay and the download. The mocks are shared by all tests, so their calls are cleared before
 * each one, while TestBed supplies a new service.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { EMPTY, Subject, of } from 'rxjs';
import { CommonHttpService } from '../common/common-http.service';
import { HotUpdate } from '../device/hot-update';
import { PopWindowService } from '../feedback/pop-window.service';
import { DownloadProgressComponent } from './download-progress/download-progress.component';
import { UpgradeWindowComponent } from './upgrade-window/upgrade-window.component';
import { UpgradeService } from './upgrade.service';

describe('upgrade', () => {
  let progress$ = new Subject<unknown>();
  const installFailed$ = new Subject<void>();
  const loadFailed$ = new Subject<void>();
  // `fetchUpdate` stays pending by default, so the service installs nothing by itself unless a
  // test makes the download succeed.
  const hotUpdate = {
    progress$,
    installFailed$,
    nothingToUpdate$: EMPTY,
    loadFailed$,
    beforeInstall$: EMPTY,
    installed$: EMPTY,
    assetsError$: EMPTY,
    fetchUpdate: vi.fn(() => new Promise<void>(() => undefined)),
    installUpdate: vi.fn(async () => undefined),
  };
  interface ShownWindow {
    component: unknown;
    componentProps: { updateInfo: string[] };
    isWanted?: () => boolean;
  }
  const show = vi.fn<(options: ShownWindow) => unknown>();
  const dismissTop = vi.fn();

  beforeEach(() => {
    vi.useFakeTimers();
    vi.clearAllMocks();
    // The services of earlier tests still listen to the old one.
    hotUpdate.progress$ = progress$ = new Subject();
    // A pending promise keeps the window open for the service, which remembers its component until
    // `show` settles.
    show.mockReturnValue(new Promise(() => undefined));
    TestBed.configureTestingModule({
      providers: [
        { provide: HotUpdate, useValue: hotUpdate },
        { provide: PopWindowService, useValue: { show, dismiss: dismissTop } },
        { provide: CommonHttpService, useValue: { getAppUpdateOperation: () => of({}) } },
      ],
    });
  });
  afterEach(() => vi.useRealTimers());

  // Leaves out `isWanted` and the options shared by update windows, so that the expected values
  // need only a component and its inputs.
  const windows = () => show.mock.calls.map(([{ component, componentProps }]) => [component, componentProps]);

  // Each row has the update type, the expected windows and the number of downloads. A silent
  // update downloads but opens nothing.
  it.each([
    ['UpdateShell', [[UpgradeWindowComponent, { updateInfo: ['a', 'b'] }]], 0],
    ['UpdateWeb', [[DownloadProgressComponent, { updateInfo: ['a', 'b'], showReloadAfterInstall: true }]], 1],
    ['UpdateWebSilence', [], 1],
    ['None', [], 0],
  ])('handles an update of type %s', async (type, opened, downloads) => {
    vi.spyOn(console, 'log').mockImplementation(() => undefined);
    const upgrade = TestBed.inject(UpgradeService);
    // An empty history is no update. If it counted, `UpdateWeb` would download twice.
    upgrade.handleUpdate({ type, updateHistory: [] });
    upgrade.handleUpdate({ type, updateHistory: [{ content: 'old' }, { content: 'a#b' }] });
    await vi.advanceTimersByTimeAsync(200);
    progress$.next({ total: '100', current: '0' });
    progress$.next({ total: '100', current: '9' });
    // The download starts again from zero, as after a failure. The progress modal must not open twice.
    progress$.next({ total: '100', current: '0' });
    // The service loads window components with a dynamic import, so `show` is called only after
    // that import.
    await vi.dynamicImportSettled();
    expect(windows()).toEqual(opened);
    expect(hotUpdate.fetchUpdate).toHaveBeenCalledTimes(downloads);
  });

  it.each([
    ['the booking form', '/tabs/tmc/hotel/fill-order'],
    ['the registration form', '/auth/register?entry=gp'],
    ['the sign-in form in which the user has typed a number', '/auth/login'],
  ])('an update does not reload %s: the new version waits for the next start', async (_form, url) => {
    const field = document.body.appendChild(document.createElement('input'));
    // Only the sign-in case has text in the field, so the other two pages must be recognised by
    // their address.
    field.value = url === '/auth/login' ? '138' : '';
    vi.spyOn(console, 'log').mockImplementation(() => undefined);
    TestBed.overrideProvider(Router, { useValue: { url } });
    hotUpdate.fetchUpdate.mockResolvedValueOnce(undefined);
    TestBed.inject(UpgradeService).handleUpdate({ type: 'UpdateWeb', updateHistory: [{ content: 'a' }] });
    await vi.advanceTimersByTimeAsync(200);
    progress$.next({ total: 100, current: 0 });
    await vi.advanceTimersByTimeAsync(1000);
    expect(windows()).toEqual([]);
    expect(hotUpdate.installUpdate.mock.calls).toEqual([[{ reload: false }]]);
    // A field left in the document could still count as filled in later tests and stop their
    // reloads.
    field.remove();
  });

  it('shows a download whose numbers are strings, and retries a failed installation three times', async () => {
    const fixture = TestBed.createComponent(DownloadProgressComponent);
    // Lets timers and promises due within 20 ms run, then renders, so that the text shows the
    // latest signals.
    const text = async () => {
      await vi.advanceTimersByTimeAsync(20);
      fixture.detectChanges();
      return (fixture.nativeElement as HTMLElement).textContent;
    };
    fixture.componentRef.setInput('showReloadAfterInstall', true);
    fixture.detectChanges();
    progress$.next({ total: '200', current: '9' });
    expect(await text()).toContain('5%');
    progress$.next({ total: '200', current: '50' });
    expect(await text()).toContain('25%');
    progress$.next({ total: '200', current: '200' });
    expect(await text()).toContain('已完成更新，即将重启');
    await vi.advanceTimersByTimeAsync(1000);
    expect(hotUpdate.installUpdate.mock.calls).toEqual([[{ reload: true }]]);

    // Each round lasts 1120 ms: the first report plans an attempt for 1000 ms later, and the
    // second one, at 500 ms, finds it pending. Three failures lead to a new attempt, and the
    // fourth gives up, so with the first installation there are four calls.
    for (let failure = 0; failure < 4; failure++) {
      expect(await text()).not.toContain('更新安装失败');
      // Both the progress window and `UpgradeService` start the installation, so each failure is reported
      // twice. The second report must not count.
      installFailed$.next();
      await vi.advanceTimersByTimeAsync(500);
      installFailed$.next();
      await vi.advanceTimersByTimeAsync(600);
    }
    expect(hotUpdate.installUpdate).toHaveBeenCalledTimes(4);
    expect(await text()).toContain('更新安装失败');

    vi.spyOn(console, 'log').mockImplementation(() => undefined);
    const update = { type: 'UpdateWeb', updateHistory: [{ content: 'a' }] };
    // This is the same service that the progress window told to give up, so it now ignores the
    // update.
    TestBed.inject(UpgradeService).handleUpdate(update);
    await vi.advanceTimersByTimeAsync(1000);
    expect(hotUpdate.fetchUpdate).not.toHaveBeenCalled();
  });

  it('installs a download that ends before its window opens', async () => {
    vi.spyOn(console, 'log').mockImplementation(() => undefined);
    TestBed.inject(UpgradeService).watchUpgrade(true, []);
    progress$.next({ total: 20, current: 0 });
    // Both events arrive before the component exists, so it can learn of the end only from
    // `latestProgress`.
    progress$.next({ total: 20, current: 20 });
    TestBed.createComponent(DownloadProgressComponent).detectChanges();
    await vi.advanceTimersByTimeAsync(1000);
    expect(hotUpdate.installUpdate).toHaveBeenCalledOnce();
  });

  it('a download that fails while its window is still loading opens none', async () => {
    vi.spyOn(console, 'log').mockImplementation(() => undefined);
    TestBed.inject(UpgradeService).watchUpgrade(true, []);
    progress$.next({ total: 100, current: 0 });
    await vi.waitFor(() => expect(show).toHaveBeenCalledOnce());
    const [{ isWanted }] = show.mock.calls[0];
    expect(isWanted?.()).toBe(true);
    loadFailed$.next();
    expect(isWanted?.()).toBe(false);
  });

  it('a failed download closes its own window, and no other', () => {
    vi.spyOn(console, 'log').mockImplementation(() => undefined);
    const dismiss = vi.fn();
    const onWillDismiss = () => new Promise(() => undefined);
    TestBed.overrideProvider(IonModalToken, { useValue: { dismiss, onWillDismiss } });
    const upgrade = TestBed.inject(UpgradeService);
    upgrade.watchUpgrade(true, []);
    // No progress window exists yet. The service alone must not close whatever window is on top.
    loadFailed$.next();
    expect(dismissTop).not.toHaveBeenCalled();
    TestBed.createComponent(DownloadProgressComponent).detectChanges();
    loadFailed$.next();
    expect(dismiss).toHaveBeenCalledOnce();
  });

  it.each([
    { closedBy: 'the user', hasFailed: false },
    { closedBy: 'a failed download', hasFailed: true },
  ])(
    'after $closedBy has closed the progress window, the next download shows it and restarts the app: $hasFailed',
    async ({ hasFailed }) => {
      vi.spyOn(console, 'log').mockImplementation(() => undefined);
      let dismiss = () => undefined as void;
      // The executor runs at once, so `dismiss` already resolves `closing` when the next line
      // hands it to the component.
      const closing = new Promise<void>(done => (dismiss = done));
      TestBed.overrideProvider(IonModalToken, { useValue: { dismiss, onWillDismiss: () => closing } });
      TestBed.createComponent(DownloadProgressComponent).detectChanges();
      // Either way the window closes, but after a failed download it doesn't postpone the update.
      // So the next download may show the window and reload.
      if (hasFailed) loadFailed$.next();
      else dismiss();

      hotUpdate.fetchUpdate.mockResolvedValueOnce(undefined);
      TestBed.inject(UpgradeService).handleUpdate({ type: 'UpdateWeb', updateHistory: [{ content: 'a' }] });
      await vi.advanceTimersByTimeAsync(200);
      progress$.next({ total: 100, current: 0 });
      await vi.dynamicImportSettled();
      expect(windows()).toHaveLength(hasFailed ? 1 : 0);
      expect(hotUpdate.installUpdate.mock.calls).toEqual([[{ reload: hasFailed }]]);
    },
  );
});
