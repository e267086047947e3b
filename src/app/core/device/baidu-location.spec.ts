/*
 * Tests `BaiduLocation` with a fake map API and a fixed phone position, so no network or GPS is
 * needed. `locate` provides both fakes and starts the search, while each test chooses the answers
 * to the conversion and to the address lookup.
 */
import { TestBed } from '@angular/core/testing';
import { BaiduLocation } from './baidu-location';
import { type BMapAddress, type BMapPoint, BaiduMap } from './baidu-map';
import { DeviceGeolocation } from './geolocation';

const street = {
  province: '四川省',
  city: '成都市',
  district: '武侯区',
  street: '天府大道',
  streetNumber: '1号',
};
const found = { address: '四川省成都市武侯区', addressComponents: street };
const point = { lng: 104.07, lat: 30.55 };
/**
 * Has the same numbers as `point`, so the tests can expect it after the conversion too.
 */
const position = { longitude: point.lng, latitude: point.lat };

function locate(
  converted: { status: number; points?: BMapPoint[] },
  answer: (done: (address: BMapAddress | null) => void) => void = done => done(found),
) {
  const api = {
    Point: class {},
    Convertor: class {
      /**
       * Any other pair of coordinate systems gets a status without points, which makes the search
       * fail.
       */
      translate = (_: unknown, from: number, to: number, done: (answer: object) => void) =>
        done(from === 1 && to === 5 ? converted : { status: 21 });
    },
    Geocoder: class {
      /**
       * Compares the object itself: only the converted point gets an answer, not the phone's
       * original position.
       */
      getLocation = (at: BMapPoint, done: (address: BMapAddress | null) => void) =>
        at === point && answer(done);
    },
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: BaiduMap, useValue: { api } },
      { provide: DeviceGeolocation, useValue: { getCurrentPosition: async () => position } },
    ],
  });
  return TestBed.inject(BaiduLocation).getCurrentPosition({ timeout: 3000 });
}

it.each<[string, BMapAddress | null, object]>([
  ['the street', found, { city: '成都市', locationDescribe: '武侯区天府大道1号' }],
  [
    'the whole address if Baidu knows no street',
    { ...found, addressComponents: { ...street, district: '', street: '', streetNumber: '' } },
    { city: '成都市', locationDescribe: '四川省成都市武侯区' },
  ],
  ['no address if Baidu knows none', null, {}],
])("the phone's position comes with %s", async (_, address, expected) => {
  const located = locate({ status: 0, points: [point] }, done => done(address));
  expect(await located).toEqual({ ...position, ...expected });
});

it('a position counts without its address if Baidu does not respond, and fails if it cannot be converted', async () => {
  vi.useFakeTimers();
  const located = locate({ status: 0, points: [point] }, () => undefined);
  // Simulated time, in which the lookup must give up waiting for the address.
  await vi.advanceTimersByTimeAsync(2000);
  expect(await located).toEqual(position);
  // `TestBed` can't be configured again once it has injected a service, and `locate` configures it
  // on each call.
  TestBed.resetTestingModule();
  await expect(locate({ status: 1 })).rejects.toThrow('1');
});
