/*
 * Checks that an order opens for the user who placed it, and that a wait begun before a new login
 * never leads the next user to it.
 */
import { TestBed } from '@angular/core/testing';
import { ReplaySubject, filter } from 'rxjs';
import { RouterService } from '@app/core/navigation/router.service';
import { AuthService } from '@app/core/session/auth.service';
import { StorageService } from '@app/core/session/storage.service';
import { OrderCentreService } from './order-centre.service';

it('an order opens only while the user who placed it is signed in', async () => {
  // Replays only the latest value, so `undefined` replaces "Corporation" and the second
  // `openOrder` has to wait.
  const corpTypes = new ReplaySubject<string | undefined>(1);
  const navigateRoot = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: AuthService, useValue: { corpType$: corpTypes.pipe(filter(type => !!type)) } },
      { provide: RouterService, useValue: { navigateRoot } },
    ],
  });
  const [centre, storage] = [TestBed.inject(OrderCentreService), TestBed.inject(StorageService)];
  corpTypes.next('Corporation');
  await centre.openOrder('hotel-detail', '1');
  expect(navigateRoot).toHaveBeenCalledExactlyOnceWith('/tabs/tmc/orders/hotel-detail/1');

  corpTypes.next(undefined);
  await storage.clearUserToken();
  // Not awaited, because this promise never resolves. The login must come before the new type,
  // which would otherwise complete the URL.
  void centre.openOrder('hotel-detail', '2');
  await storage.cacheAccountLoginResult({ accountToken: 'next', employeeToken: 'next' });
  corpTypes.next('Government');
  await new Promise(done => setTimeout(done));
  expect(navigateRoot).toHaveBeenCalledOnce();
});
