import { TestBed } from '@angular/core/testing';
import {
  FlightOrderDataKeys,
  INT_HOTEL_ORDER_DATA_KEY,
  IntFlightPageKeys,
  TmcFlightOperationKey,
  addTravellerCacheKey,
  gpSkAddTravellerCacheKey,
  keysOf,
} from '../constants/storage-keys';
import { StorageService } from './storage.service';

it('the WeChat id from a sign-in is removed together with the session', async () => {
  const storage = TestBed.inject(StorageService);
  await storage.cacheAccountLoginResult({ accountToken: 'a', employeeToken: 'e', openId: 'sender' });
  expect(await storage.getWechatUser()).toBe('sender');
  await storage.clearUserToken();
  await storage.cacheAccountLoginResult({ accountToken: 'b', employeeToken: 'f' });
  expect(await storage.getWechatUser()).toBe('');
});

it('signing out removes the login and the data of pages that the user has opened', async () => {
  const storage = TestBed.inject(StorageService);
  const keys = [INT_HOTEL_ORDER_DATA_KEY, ...keysOf('session'), ...keysOf('login')];
  for (const key of keys) await storage.saveValue(key, [{ cityName: '新加坡' }]);
  storage.clearUserInfo();
  await vi.waitFor(async () =>
    expect(await Promise.all(keys.map(key => storage.getValue(key)))).toEqual(keys.map(() => undefined)),
  );
});

it.each([
  ['a change of identity', (storage: StorageService) => storage.switchEmployee('other identity')],
  ['the sign-out', (storage: StorageService) => storage.clearUserToken()],
])('passengers of earlier bookings are removed after %s', async (_name, change) => {
  const storage = TestBed.inject(StorageService);
  await storage.cacheAccountLoginResult({ accountToken: 'a', employeeToken: 'e' });
  const keys = [
    addTravellerCacheKey,
    gpSkAddTravellerCacheKey,
    'emp-1' + TmcFlightOperationKey.selectPassenger,
    'emp-1' + FlightOrderDataKeys.insurance,
    'emp-1' + IntFlightPageKeys.list(1),
    'emp-1' + IntFlightPageKeys.fillOrder,
  ];
  for (const key of keys) await storage.saveValue(key, [{ docNo: '320106198904122719' }]);
  await change(storage);
  expect(await Promise.all(keys.map(key => storage.getValue(key)))).toEqual(keys.map(() => undefined));
});
