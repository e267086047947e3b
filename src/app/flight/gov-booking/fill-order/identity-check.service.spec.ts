/*
 * Tests that the identity check opens no window once the user has left the page. The fake router
 * reads the URL from a variable, which the test changes between the start of the check and its
 * answer.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { RouterService } from '@app/core/navigation/router.service';
import { FakeOverlays, provideOverlays } from '../../../../testing/overlays';
import { IdentityCheckService } from './identity-check.service';

it('opens no window on the page that the user has opened meanwhile', async () => {
  const overlays = new FakeOverlays();
  let url = '/fill-order';
  TestBed.configureTestingModule({
    providers: [
      IdentityCheckService,
      provideOverlays(overlays),
      { provide: RouterService, useValue: { getCurrentUrl: () => url } },
    ],
  });
  // The passenger has no `verifyStatus` and so counts as unproven. With a verified one, the check
  // would emit true without trying to open a window.
  const passengers = {
    selectedPassengers: signal([{ passengerName: '顾清扬' }]),
    updatePassengerVerifyStatus: vi.fn(),
  };
  // `firstValueFrom` subscribes immediately, so the check starts on the old URL. It must run
  // before the next line changes the URL.
  const mayBeSent = firstValueFrom(TestBed.inject(IdentityCheckService).check(passengers));
  url = '/fill-order/passenger-editor';
  expect(await mayBeSent).toBe(false);
  expect(overlays.top('modal')).toBeUndefined();
});
