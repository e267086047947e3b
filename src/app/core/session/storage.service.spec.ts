import { TestBed } from '@angular/core/testing';
import {
  FlightOrderDataKeys,
  INT_HOTEL_ORDER_DATA_KEY,
  IntFlightPageKeys,
  TmcFlightOperationKey,
  addTravellerCacheKey,
  gpSkAddTravellerCacheKey,
  keysOf,
  pickHistoryKeys,
} from '../constants/storage-keys';
import { StorageService } from './storage.service';

const user = (id: string) => ({ id, corpId: 'c', corpConfig: { corpType: 'Corporation' } });

it('recent places and colleagues stay for the same user, and are removed when another one signs in', async () => {
  const storage = TestBed.inject(StorageService);
  const keys = [
    'int-history-city',
    'innerdeparture_cache_tag',
    ...pickHistoryKeys.map(key => `${key}_emp-1`),
  ];
  const picks = () => Promise.all(keys.map(key => storage.getValue(key)));
  const signIn = async (id: string) => {
    await storage.cacheAccountLoginResult({ accountToken: id, employeeToken: id });
    await storage.saveUser(user(id));
    // Wait until the data of the last user have been removed, which happens in the background.
    await new Promise(done => setTimeout(done, 50));
  };
  await signIn('emp-1');
  for (const key of keys) await storage.saveValue(key, ['picked']);
  storage.clearUserInfo();
  await signIn('emp-1');
  expect(await picks()).toEqual(keys.map(() => ['picked']));
  storage.clearUserInfo();
  await signIn('emp-2');
  expect(await picks()).toEqual(keys.map(() => undefined));
});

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
  ['stay when the user switches the identity', true],
  ['are removed when a link signs in another user', false],
])('recently picked cities %s', async (_name, isSamePerson) => {
  const storage = TestBed.inject(StorageService);
  await storage.cacheAccountLoginResult({ accountToken: 'a', employeeToken: 'one' });
  await storage.saveUser(user('one'));
  await storage.saveValue('int-history-city', ['新加坡']);
  if (isSamePerson) await storage.switchEmployee('two');
  await storage.saveUser(user('two'));
  // Wait until the data of the last user have been removed, which happens in the background.
  await new Promise(done => setTimeout(done, 50));
  expect(await storage.getValue('int-history-city')).toEqual(isSamePerson ? ['新加坡'] : undefined);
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
