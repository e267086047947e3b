/*
 * Runs one application twice, to check that its outcome reaches only the user who sent it. The
 * number in the table is both the expected count of `showOutcome` calls and the switch: 0 makes
 * the user change between request and answer.
 */
import { TestBed } from '@angular/core/testing';
import { Subject, of } from 'rxjs';
import { RouterService } from '@app/core/navigation/router.service';
import { StorageService } from '@app/core/session/storage.service';
import { FakeOverlays, provideOverlays } from '../../testing/overlays';
import { OrderApplications } from './order-applications';

it.each([
  ['whoever has sent it', 1],
  ['nobody else', 0],
])('the outcome of an application is shown to %s', async (_, times) => {
  const overlays = new FakeOverlays();
  const sessionChange$ = new Subject<string>();
  TestBed.configureTestingModule({
    providers: [
      provideOverlays(overlays),
      { provide: RouterService, useValue: { getCurrentUrl: () => '/mine' } },
      { provide: StorageService, useValue: { sessionChange$ } },
    ],
  });
  const applications = TestBed.runInInjectionContext(() => new OrderApplications());
  const answer = new Subject<void>();
  const request = vi.fn(() => answer);
  const showOutcome = vi.fn(async () => undefined);
  // `isInView` compares the last two segments, here "orders/1" with "mine". If they matched, an
  // answer would only refresh the page, and `showOutcome` would not be called.
  const texts = { orderId: '1', orderAddress: '/orders/1', name: '退票', message: '' };
  const sent = applications.send({ ...texts, request, isStillPossible: () => of(true), showOutcome });
  await vi.waitFor(() => expect(request).toHaveBeenCalled());
  if (!times) sessionChange$.next('identity');
  answer.next();
  await sent;
  expect(showOutcome).toHaveBeenCalledTimes(times);
  expect(overlays.top()).toBeUndefined();
});
