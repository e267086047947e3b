/*
 * Checks how an open tab reacts when its session is replaced through a second `StorageService` on
 * the same `KeyValueStore`. Each case signs 'lin' in, changes the stored session from outside, and
 * then asks the tab for its session: the tab either gets the new one or reloads.
 */
import { TestBed } from '@angular/core/testing';
import { KeyValueStore } from './key-value-store';
import { StorageService } from './storage.service';
import { BrowserTabSessionService } from './browser-tab-session.service';

const user = (id: string) => ({ id, corpId: 'c', corpConfig: { corpType: 'Corporation' } });

// After the name come the new session's account token, the next user, and whether the tab
// continues. With 'b' and 'zhou', both sessions have an account token, but the employee's id
// differs from the shown 'lin', so the tab reloads.
it.each([
  ['continues after the same user has signed in again in another tab', 'b', 'lin', true],
  ['restarts after a link with a travel approval has signed in the same user', '', 'lin', false],
  ['restarts after another user has signed in', 'b', 'zhou', false],
  ['restarts after the user has signed out', '', undefined, false],
])('an open browser tab %s', async (_name, accountToken, next, canContinue) => {
  const storage = TestBed.inject(StorageService);
  const browserTab = TestBed.inject(BrowserTabSessionService);
  const reloadTab = vi.spyOn(browserTab as unknown as { reloadTab(): void }, 'reloadTab').mockReturnValue();
  await storage.cacheAccountLoginResult({ accountToken: 'a', employeeToken: 'before' });
  await storage.saveUser(user('lin'));
  // `watch` takes the stored session as the tab's own, so the sign-in above has to be stored
  // first.
  browserTab.watch();
  browserTab.setShownEmployee('lin');
  await browserTab.getSession();

  // A second `StorageService` stands for another browser tab. Both tabs share the storage of the device.
  const device = TestBed.inject(KeyValueStore);
  TestBed.resetTestingModule();
  TestBed.configureTestingModule({ providers: [{ provide: KeyValueStore, useValue: device }] });
  const elsewhere = TestBed.inject(StorageService);
  await elsewhere.clearUserToken();
  if (next) {
    await elsewhere.cacheAccountLoginResult({ accountToken, employeeToken: 'after' });
    await elsewhere.saveUser(user(next));
  }
  const session = browserTab.getSession();
  // `getSession` never resolves in a tab that reloads, so awaiting it in the other cases would
  // hang the test.
  if (canContinue) expect(await session).toMatchObject({ employeeToken: 'after' });
  else await vi.waitFor(() => expect(reloadTab).toHaveBeenCalledOnce());
  expect(reloadTab).toHaveBeenCalledTimes(canContinue ? 0 : 1);
});
