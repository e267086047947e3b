/*
 * Checks how GeoLocationService gets permission and a position, what it tells the user on the way,
 * and which city it falls back to. The phone, the map and the plug-in are stubs whose state lies
 * in shared objects; tests set these before they call the service. Messages are counted on the
 * `alert` and `toast` mocks, so a test can tell a quiet failure from an explained one. Since mocks
 * are fully reset before each test, each has to supply the answers it needs.
 */
import { TestBed } from '@angular/core/testing';
import { ToastController } from '@app/core/feedback/overlay-controllers';
import type { ToastOptions } from '@ionic/core/components';
import { firstValueFrom, toArray } from 'rxjs';
import { environment } from '../config/environment';
import { BaiduLocation } from '../device/baidu-location';
import { BaiduMap } from '../device/baidu-map';
import { DeviceGeolocation } from '../device/geolocation';
import { NativeSettings } from '../device/native-settings';
import { AlertService } from '../feedback/alert.service';
import { PlatformService } from '../navigation/platform.service';
import { GeoLocationService } from './geo-location.service';

describe('location', () => {
  const alert = { show: vi.fn(), showAlertWithCustomOptions: vi.fn() };
  // One object stands for all toasts, so the two counters show whether as many were dismissed as
  // were presented.
  const toast = { present: vi.fn(), dismiss: vi.fn() };
  const device = {
    getCurrentPosition: vi.fn(),
    isAllowed: vi.fn(),
    mayAskWithoutTap: vi.fn(),
    checkCoarseLocation: vi.fn(),
    requestLocationPermission: vi.fn(),
  };
  const settings = { open: vi.fn() };
  const plugin = { present: true, getCurrentPosition: vi.fn() };
  // Without `api` the service finds no map. Tests that expect a position from the plug-in through
  // `getAddress` or `getAddressDetailBySdk` set at least an empty object.
  const map: { api?: unknown } = {};
  const platform = { name: 'android' };
  // Remembers the configured platform before `beforeEach` overwrites it. `environment` is a shared
  // object, so `afterEach` has to put the value back.
  const web = environment.platform;

  beforeEach(() => {
    // Unlike clearing, this also drops implementations and unused one-time answers, so nothing
    // queued by one test reaches the next. A mock without a new answer returns undefined.
    vi.resetAllMocks();
    vi.spyOn(console, 'log').mockImplementation(() => undefined);
    // With true, a refusal brings no alert, so false is needed wherever a test expects one.
    device.mayAskWithoutTap.mockResolvedValue(false);
    plugin.present = true;
    map.api = undefined;
    environment.platform = 'android';
    TestBed.configureTestingModule({
      providers: [
        { provide: AlertService, useValue: alert },
        {
          provide: ToastController,
          useValue: {
            create: async ({ duration }: ToastOptions) => {
              // Imitates a toast that closes by itself. It counts as a dismissal, so a duration
              // that is too short shows up when a test checks that the toast is still open.
              if (duration) setTimeout(toast.dismiss, duration);
              return toast;
            },
          },
        },
        { provide: DeviceGeolocation, useValue: device },
        { provide: NativeSettings, useValue: settings },
        { provide: BaiduLocation, useValue: plugin },
        { provide: BaiduMap, useValue: map },
        {
          provide: PlatformService,
          useValue: {
            platform: { ready: async () => undefined },
            // Reads the name at each call, so a test can choose the phone after the providers are
            // set up. `beforeEach` doesn't reset the name: a test that follows the iPhone cases
            // must set it if it matters.
            isAndroid: () => platform.name === 'android',
            isIos: () => platform.name === 'ios',
          },
        },
      ],
    });
  });
  afterEach(() => (environment.platform = web));

  const granted = () => firstValueFrom(TestBed.inject(GeoLocationService).requestPermission());

  it('on the web, no permission is requested and no alert shows', async () => {
    environment.platform = 'web';
    expect([await granted(), alert.show.mock.calls]).toEqual([false, []]);
  });

  // The columns are the check, the request, the expected result and the number of toasts that
  // explain the request. The answers are functions because a promise rejected while the table is
  // built would count as unhandled before its test runs.
  it.each([
    ['granted earlier', async () => true, async () => false, true, 0],
    ['granted when the app asks for it', async () => false, async () => true, true, 1],
    ['refused by the user', async () => false, async () => false, false, 1],
    [
      'granted when the app asks for it after a failed check',
      async () => Promise.reject(new Error()),
      async () => true,
      true,
      0,
    ],
    ['denied when the request fails', async () => false, async () => Promise.reject(new Error()), false, 1],
  ])('location permission on Android: %s', async (_, check, request, result, explained) => {
    platform.name = 'android';
    device.checkCoarseLocation.mockImplementation(check);
    device.requestLocationPermission.mockImplementation(request);
    expect(await granted()).toBe(result);
    // Equal numbers mean that a toast, once presented, is gone again by the time the result
    // arrives.
    expect([toast.present.mock.calls.length, toast.dismiss.mock.calls.length]).toEqual([
      explained,
      explained,
    ]);
    expect(alert.show).toHaveBeenCalledTimes(result ? 0 : 1);
  });

  // The list holds the answers of `isAllowed` in order: before the request and, if that was false,
  // after it. On this platform the request consists of asking for a position, so the last column
  // counts those calls.
  it.each([
    ['granted earlier', [true], true, 0],
    ['granted when the app asks for it, although the position takes too long', [false, true], true, 1],
    ['refused by the user', [false, false], false, 1],
  ])('location permission on an iPhone: %s', async (_, allowed, result, requestCount) => {
    platform.name = 'ios';
    for (const answer of allowed) device.isAllowed.mockResolvedValueOnce(answer);
    // The position fails in all cases, yet the second one expects true: what decides is the
    // permission afterwards, not the outcome of the position request.
    device.getCurrentPosition.mockRejectedValue(new Error('timeout'));
    expect(await granted()).toBe(result);
    expect(device.getCurrentPosition).toHaveBeenCalledTimes(requestCount);
    expect(alert.show).toHaveBeenCalledTimes(result ? 0 : 1);
  });

  it.each(['android', 'ios'])('no alert follows if the user refuses the first request on %s', async name => {
    platform.name = name;
    // The one setting that differs from the refusals above, where the same answers bring one
    // alert.
    device.mayAskWithoutTap.mockResolvedValue(true);
    device.checkCoarseLocation.mockResolvedValue(false);
    device.requestLocationPermission.mockResolvedValue(false);
    device.isAllowed.mockResolvedValue(false);
    device.getCurrentPosition.mockRejectedValue(new Error('denied'));
    expect([await granted(), alert.show.mock.calls]).toEqual([false, []]);
  });

  // A check that answers false leads to the app's own page; a check that fails leads to the
  // phone's location switch.
  it.each([
    ["the app's permissions", 'app', async () => false],
    ["the phone's location switch if that is off", 'location', async () => Promise.reject(new Error())],
  ])('打开权限 opens %s', async (_, page, check) => {
    platform.name = 'android';
    device.checkCoarseLocation.mockImplementation(check);
    device.requestLocationPermission.mockResolvedValue(false);
    await granted();
    alert.show.mock.lastCall![0].buttons[1].handler();
    // The handler's result is not awaited, so the page may open a little later. Comparing the
    // whole list also proves that it opens just once.
    await vi.waitFor(() => expect(settings.open.mock.calls).toEqual([[page]]));
  });

  it("waits a minute for the user's permission, but only seconds for the location plug-in", async () => {
    vi.useFakeTimers();
    platform.name = 'android';
    map.api = {};
    const position = { latitude: 31.2, longitude: 121.5, city: '上海市' };
    const later = <T>(answer: T, delay: number) => new Promise<T>(done => setTimeout(done, delay, answer));
    device.requestLocationPermission.mockImplementation(() => later(true, 45_000));
    // The first call gets a position and the second a promise that never settles, so that one can
    // end only by the service's own time limit.
    plugin.getCurrentPosition
      .mockResolvedValueOnce(position)
      .mockReturnValueOnce(new Promise(() => undefined));
    // `toArray` turns a stream that completes without a value into an empty list; `firstValueFrom`
    // alone would reject there.
    const located = () => firstValueFrom(TestBed.inject(GeoLocationService).getAddress(true).pipe(toArray()));
    const answers = [located(), located()];
    // The user answers after 45 seconds, so one second before that the question is still open.
    await vi.advanceTimersByTimeAsync(44_000);
    // The app's reason stays as long as the phone's question.
    expect(toast.dismiss).not.toHaveBeenCalled();
    // Brings the clock to 51 seconds. The permission came at 45, so the silent plug-in has had 6
    // seconds, by which time the service must have given up.
    await vi.advanceTimersByTimeAsync(7000);
    vi.useRealTimers();
    expect(await Promise.all(answers)).toEqual([[position], []]);
    // One alert for two calls: the call that received its position shows none.
    expect(alert.showAlertWithCustomOptions).toHaveBeenCalledOnce();
  });

  it('getAddressQuietly asks for no permission and shows no error', async () => {
    map.api = {};
    device.isAllowed.mockResolvedValue(true);
    plugin.getCurrentPosition.mockRejectedValue(new Error());
    const location = TestBed.inject(GeoLocationService);
    expect(await firstValueFrom(location.getAddressQuietly().pipe(toArray()))).toEqual([]);
    map.api = undefined;
    device.isAllowed.mockResolvedValue(false);
    // Without a map and a permission, the stream emits an empty object, whereas the failed
    // position above gave no value at all.
    expect(await firstValueFrom(location.getAddressQuietly())).toEqual({});
    for (const window of [alert.show, alert.showAlertWithCustomOptions, toast.present]) {
      expect(window).not.toHaveBeenCalled();
    }
  });

  it('emits complete positions only, and otherwise shows an alert if requested', async () => {
    const location = TestBed.inject(GeoLocationService);
    const fix = () => firstValueFrom(location.getAddressDetailBySdk(true).pipe(toArray()));
    // There is no map yet, so the result is an empty object, and no alert is counted for it below.
    expect(await fix()).toEqual([{}]);
    map.api = {};
    const position = { latitude: 22.5, longitude: 114, city: '深圳市', radius: 40 };
    plugin.getCurrentPosition
      .mockResolvedValueOnce(position)
      .mockResolvedValueOnce({ ...position, latitude: 0 })
      .mockRejectedValueOnce({ code: 7 });
    // The calls run one after another, so each takes the next queued answer. A latitude of 0
    // counts as missing, and like the rejection it yields no value but one alert, which makes two.
    expect([await fix(), await fix(), await fix()]).toEqual([[position], [], []]);
    expect(alert.showAlertWithCustomOptions).toHaveBeenCalledTimes(2);
  });

  it('without a position, uses the city of the IP address, or a fixed city without a map', async () => {
    const location = TestBed.inject(GeoLocationService);
    // Returns the address that the service holds after an attempt, since the attempt itself is
    // awaited without using its result.
    const published = async () => {
      await location.getLocationByBaiduSdk();
      return (await firstValueFrom(location.getAddressInfo())).address;
    };
    device.checkCoarseLocation.mockResolvedValue(true);
    // The plug-in answers, but without a position, and there is no map to ask for the city: the
    // fixed city remains.
    plugin.getCurrentPosition.mockResolvedValueOnce({ errorCode: 12 });
    expect(await published()).toEqual({ city: '深圳', locationDescribe: '' });
    // The phone would ask for the permission again, without the app's reason for it.
    device.checkCoarseLocation.mockResolvedValue(false);
    device.requestLocationPermission.mockResolvedValue(false);
    expect(await published()).toMatchObject({ city: '深圳' });
    // Both counts cover the two attempts so far. The toast belongs to the second, which had to
    // ask, and the plug-in call to the first, which had permission.
    expect(toast.present).toHaveBeenCalledOnce();
    expect(plugin.getCurrentPosition).toHaveBeenCalledOnce();
    plugin.present = false;
    // One name for each of the next two attempts. "北京市" is published without its last character,
    // and "全国" means the whole country, so the fixed city takes its place.
    const names = ['北京市', '全国'];
    map.api = {
      LocalCity: class {
        get(done: (city: unknown) => void): void {
          done({ name: names.shift() });
        }
      },
    };
    expect(await published()).toEqual({ city: '北京', locationDescribe: '' });
    expect(await published()).toEqual({ city: '深圳', locationDescribe: '' });
  });
});
