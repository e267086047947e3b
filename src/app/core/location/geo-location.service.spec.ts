import { TestBed } from '@angular/core/testing';
import { ToastController } from '@app/core/feedback/overlay-controllers';
import { firstValueFrom, toArray } from 'rxjs';
import { environment } from '../config/environment';
import { AndroidPermissions } from '../device/android-permissions';
import { BaiduLocation } from '../device/baidu-location';
import { BaiduMap } from '../device/baidu-map';
import { DeviceGeolocation } from '../device/geolocation';
import { AlertService } from '../feedback/alert.service';
import { PlatformService } from '../navigation/platform.service';
import { GeoLocationService } from './geo-location.service';

describe('location', () => {
  const alert = { show: vi.fn(), showAlertWithCustomOptions: vi.fn() };
  const toast = { present: vi.fn(), dismiss: vi.fn() };
  const permissions = { checkCoarseLocation: vi.fn(), requestCoarseLocation: vi.fn() };
  const device = { getCurrentPosition: vi.fn() };
  const plugin = { present: true, getCurrentPosition: vi.fn() };
  const map: { api?: unknown } = {};
  const platform = { name: 'android' };
  const web = environment.platform;

  beforeEach(() => {
    vi.resetAllMocks();
    vi.spyOn(console, 'log').mockImplementation(() => undefined);
    plugin.present = true;
    map.api = undefined;
    environment.platform = 'android';
    TestBed.configureTestingModule({
      providers: [
        { provide: AlertService, useValue: alert },
        { provide: ToastController, useValue: { create: async () => toast } },
        { provide: AndroidPermissions, useValue: permissions },
        { provide: DeviceGeolocation, useValue: device },
        { provide: BaiduLocation, useValue: plugin },
        { provide: BaiduMap, useValue: map },
        {
          provide: PlatformService,
          useValue: {
            platform: { ready: async () => undefined },
            isAndroid: () => platform.name === 'android',
            isIos: () => platform.name === 'ios',
          },
        },
      ],
    });
  });
  afterEach(() => (environment.platform = web));

  const granted = () => firstValueFrom(TestBed.inject(GeoLocationService).requestPermission());

  it('never asks or alerts on the web', async () => {
    environment.platform = 'web';
    expect([await granted(), alert.show.mock.calls]).toEqual([false, []]);
  });

  it.each([
    ['granted before', async () => true, async () => false, true, 0],
    ['granted now', async () => false, async () => true, true, 1],
    ['refused', async () => false, async () => false, false, 1],
    ['granted after a failed check', async () => Promise.reject(new Error()), async () => true, true, 0],
    ['failed', async () => false, async () => Promise.reject(new Error()), false, 1],
  ])('on Android %s', async (_, check, request, result, explained) => {
    platform.name = 'android';
    permissions.checkCoarseLocation.mockImplementation(check);
    permissions.requestCoarseLocation.mockImplementation(request);
    expect(await granted()).toBe(result);
    expect([toast.present.mock.calls.length, toast.dismiss.mock.calls.length]).toEqual([
      explained,
      explained,
    ]);
    expect(alert.show).toHaveBeenCalledTimes(result ? 0 : 1);
  });

  it('takes a position on an iPhone for a permission', async () => {
    platform.name = 'ios';
    device.getCurrentPosition.mockResolvedValueOnce({ longitude: 114 }).mockRejectedValueOnce(new Error());
    expect([await granted(), await granted()]).toEqual([true, false]);
  });

  it('passes on a real fix only, and says so when asked', async () => {
    const location = TestBed.inject(GeoLocationService);
    const fix = () => firstValueFrom(location.getAddressDetailBySdk(true).pipe(toArray()));
    expect(await fix()).toEqual([{}]);
    map.api = {};
    const position = { latitude: 22.5, longitude: 114, city: '深圳市', radius: 40 };
    plugin.getCurrentPosition
      .mockResolvedValueOnce(position)
      .mockResolvedValueOnce({ ...position, latitude: 0 })
      .mockRejectedValueOnce({ code: -1 })
      .mockRejectedValueOnce({ code: 7 });
    expect([await fix(), await fix(), await fix(), await fix()]).toEqual([[position], [], [], []]);
    expect(alert.showAlertWithCustomOptions).toHaveBeenCalledTimes(2);
  });

  it('falls back to the city of the network, and without a map to a fixed one', async () => {
    const location = TestBed.inject(GeoLocationService);
    const published = async () => {
      await location.getLocationByBaiduSdk();
      return (await firstValueFrom(location.getAddressInfo())).address;
    };
    plugin.getCurrentPosition.mockResolvedValueOnce({ errorCode: 12 });
    expect(await published()).toEqual({ city: '深圳', locationDescribe: '' });
    plugin.present = false;
    map.api = {
      LocalCity: class {
        get(done: (city: unknown) => void): void {
          done({ name: '北京市' });
        }
      },
    };
    expect(await published()).toEqual({ city: '北京', locationDescribe: '' });
  });
});
