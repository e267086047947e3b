/*
 * Signs in, out and in again through `StorageService`, and checks which WeChat id is left.
 */
import { TestBed } from '@angular/core/testing';
import { StorageService } from './storage.service';

it('the WeChat id from a sign-in is removed together with the session', async () => {
  const storage = TestBed.inject(StorageService);
  await storage.cacheAccountLoginResult({ accountToken: 'a', employeeToken: 'e', openId: 'sender' });
  expect(await storage.getWechatOpenId()).toBe('sender');
  await storage.clearUserToken();
  // Without an `openId` in this login, an id left from the first would show.
  await storage.cacheAccountLoginResult({ accountToken: 'b', employeeToken: 'f' });
  expect(await storage.getWechatOpenId()).toBe('');
});
