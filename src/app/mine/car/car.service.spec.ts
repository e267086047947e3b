/*
 * Exercises `CarService` against a fake browser window, from the tap on the button to the closing
 * of the window. The subjects of `page` stand for window events, and its `close` emits `exit$`,
 * which ends the subscriptions made in `openInMobile`. The `page` object is shared by the tests,
 * so each test that opens a window also has to end it. Time is faked, because the service polls
 * the page with intervals.
 */
import { TestBed } from '@angular/core/testing';
import { Observable, Subject, of } from 'rxjs';
import { InAppBrowser } from '@app/core/device/in-app-browser';
import { AlertService } from '@app/core/feedback/alert.service';
import { GeoLocationService } from '@app/core/location/geo-location.service';
import { PlatformService } from '@app/core/navigation/platform.service';
import { UpgradeService } from '@app/core/update/upgrade.service';
import { TelService } from '@app/core/common/tel.service';
import { CarHttpService } from './car-http.service';
import { CarService } from './car.service';
import { takeOverBackButton } from './provider-page';

describe('car hailing on a phone', () => {
  const callNumber = vi.fn();
  const getYueXingCarHomeUrl = vi.fn((): Observable<string> => of('https://cars.example/home'));
  const requestPermission = vi.fn(() => of(true));
  const getAppVersionInfo = vi.fn();
  const showMessageAlert = vi.fn();
  /**
   * A fake page of the car-hailing provider. Scripts that the app injects run in the document of the test.
   */
  const page = {
    loadStart$: new Subject<string>(),
    loadStop$: new Subject<void>(),
    loadFailure$: new Subject<void>(),
    exit$: new Subject<void>(),
    executeScript: vi.fn(async (body: string): Promise<unknown[]> => [new Function(body)()]),
    insertCSS: vi.fn(async () => undefined),
    close: vi.fn(async () => page.exit$.next()),
  };
  const open = vi.fn((..._arguments: unknown[]) => page);

  beforeEach(() => {
    // Has to come before a window is opened, so that the 200 ms and 5000 ms intervals run on the
    // fake clock.
    vi.useFakeTimers();
    vi.clearAllMocks();
    TestBed.configureTestingModule({
      providers: [
        CarService,
        { provide: CarHttpService, useValue: { getYueXingCarHomeUrl } },
        { provide: InAppBrowser, useValue: { open } },
        {
          provide: PlatformService,
          useValue: { isMobile: true, isAndroid: () => false, isIos: () => true },
        },
        { provide: GeoLocationService, useValue: { requestPermission } },
        { provide: TelService, useValue: { callNumber } },
        { provide: AlertService, useValue: { showMessageAlert } },
        { provide: UpgradeService, useValue: { getAppVersionInfo } },
      ],
    });
  });
  afterEach(() => vi.useRealTimers());

  // The refused permission is filtered out before `switchMap`, so the stream completes without a
  // request for the URL.
  it('requests no address without permission to use the location', () => {
    requestPermission.mockReturnValueOnce(of(false));
    TestBed.inject(CarService).openCarPage();
    expect([getYueXingCarHomeUrl.mock.calls, open.mock.calls]).toEqual([[], []]);
  });

  it('opens one window however often the button is tapped', () => {
    const address = new Subject<string>();
    getYueXingCarHomeUrl.mockReturnValueOnce(address);
    const cars = TestBed.inject(CarService);
    cars.openCarPage();
    cars.openCarPage();
    expect(getYueXingCarHomeUrl).toHaveBeenCalledOnce();
    // An error closes the subscription, so `isOpening` turns false and the third tap goes through.
    // Without that, one failed request would block the button for good.
    address.error(new Error());
    cars.openCarPage();
    expect(open).toHaveBeenCalledOnce();
    // Ends the polling of this window; otherwise its subscriptions would still listen to `page` in
    // the next test.
    page.exit$.next();
  });

  it("closes by the provider's own back arrow and leaves no timer behind", async () => {
    document.body.innerHTML = '<i class="back_icon"></i>';
    const leave = vi.fn();
    document.querySelector('.back_icon')!.addEventListener('click', leave);
    TestBed.inject(CarService).openCarPage();
    expect(open.mock.lastCall!.slice(0, 2)).toEqual(['https://cars.example/home', '_blank']);
    // Hits the first poll, at 200 ms. The service turns the rejection into an empty result, so
    // polling has to go on after it.
    page.executeScript.mockRejectedValueOnce(new Error('no page yet'));
    page.loadStop$.next();
    // A second load starts a second 5000 ms interval beside the first, and both must be gone at
    // the end.
    page.loadStop$.next();
    // Long enough for both intervals to fire twice, at 5000 and 10,000 ms. No tap has happened
    // yet, so the window must stay open.
    await vi.advanceTimersByTimeAsync(10_500);
    expect(page.close).not.toHaveBeenCalled();

    document.querySelector<HTMLElement>('.back_icon')!.click();
    await vi.advanceTimersByTimeAsync(400);
    // The next poll, at 10,600 ms, reads the tag and closes the window; the time up to 10,900 ms
    // shows that no later poll closes it again. `leave` stays silent because `cloneNode` copies no
    // event listeners.
    expect([page.close.mock.calls.length, leave.mock.calls.length]).toEqual([1, 0]);
    expect(vi.getTimerCount()).toBe(0);
  });

  it('closes the window and shows an alert when the page fails to load', () => {
    TestBed.inject(CarService).openCarPage();
    // `close` emits `exit$` at once and ends this subscription in the middle of its callback, yet
    // the alert still has to follow.
    page.loadFailure$.next();
    expect(page.close).toHaveBeenCalledOnce();
    expect(showMessageAlert).toHaveBeenCalledOnce();
  });

  it('replaces the back arrow only once', () => {
    document.body.innerHTML = '<i class="back_icon"></i>';
    new Function(takeOverBackButton)();
    const ours = document.querySelector('.back_icon');
    new Function(takeOverBackButton)();
    expect(document.querySelector('.back_icon')).toBe(ours);
  });

  // Versions are compared number by number: 9 is less than 14, so 8.2.9 is older than 8.2.14, and
  // 10 is more than 2, so 8.10.0 is newer. A plain comparison of strings would get both wrong.
  it.each([
    ['8.2.9', [['4008206601']]],
    ['8.2.14', []],
    ['8.10.0', []],
  ])('a shell of version %s leaves the calls %j to the app', async (appVersion, calls) => {
    getAppVersionInfo.mockResolvedValue({ appVersion });
    TestBed.inject(CarService).openInMobile('https://cars.example/home');
    page.loadStart$.next('tel:4008206601');
    // `dial` isn't awaited by the service, so the test lets its promises settle first. Otherwise
    // an empty list of calls would prove nothing.
    await vi.dynamicImportSettled();
    await vi.advanceTimersByTimeAsync(1);
    expect(callNumber.mock.calls).toEqual(calls);
    page.exit$.next();
  });
});
