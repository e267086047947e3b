/*
 * Follows one debug console from a failed load through a single opening to its removal at
 * sign-out, using a fake console class that counts its creations and removals.
 */
import { TestBed } from '@angular/core/testing';
import { DebugConsoleScript } from '../device/debug-console';
import { StorageService } from '../session/storage.service';
import { DebugConsoleService } from './debug-console.service';

it('one console opens at a time, none when its script fails to load, and signing out closes it', async () => {
  const destroy = vi.fn();
  const created = vi.fn();
  class Console {
    destroy = destroy;
    constructor() {
      created();
    }
  }
  // The first load gives no class, later ones do, so a failure must not block the next `create`.
  const load = vi.fn().mockResolvedValueOnce(undefined).mockResolvedValue(Console);
  TestBed.configureTestingModule({ providers: [{ provide: DebugConsoleScript, useValue: { load } }] });
  const service = TestBed.inject(DebugConsoleService);
  await service.create();
  expect(service.hasConsole).toBe(false);
  // The second call arrives while the first is still loading; the one after it finds an open
  // console. Only one may be created in total.
  await Promise.all([service.create(), service.create()]);
  await service.create();
  expect([service.hasConsole, created.mock.calls.length]).toEqual([true, 1]);
  const storage = TestBed.inject(StorageService);
  await storage.cacheAccountLoginResult({ accountToken: 'a', employeeToken: '' });
  await storage.getAccountLoginCache();
  expect(service.hasConsole).toBe(true);
  await storage.clearUserToken();
  // The service reads the login cache asynchronously before it closes the console, hence the wait.
  await vi.waitFor(() => expect([service.hasConsole, destroy.mock.calls.length]).toEqual([false, 1]));
});
