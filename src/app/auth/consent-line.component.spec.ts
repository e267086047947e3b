/*
 * Checks that the agreement window opens by itself, but not after a navigation has started.
 */
import { TestBed } from '@angular/core/testing';
import { NavigationStart } from '@angular/router';
import { FakeNavigation, provideNavigation } from '@testing/navigation';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import { ConsentLineComponent } from './consent-line.component';

it.each([
  ['opens by itself', false],
  ['does not open after the user has left the page', true],
])('the agreement window %s', async (_, leaves) => {
  const navigation = new FakeNavigation();
  const overlays = new FakeOverlays();
  TestBed.configureTestingModule({ providers: [provideNavigation(navigation), provideOverlays(overlays)] });
  TestBed.createComponent(ConsentLineComponent);
  // Sent before the stored answer can arrive, so the navigation count is already 1 when the
  // component decides.
  if (leaves) navigation.events.next(new NavigationStart(1, '/auth/register'));
  await import('./privacy-policy-modal/privacy-policy-modal.component');
  // waitFor rejects after 500 ms without a modal, which is what the second row expects.
  const opened = vi.waitFor(() => expect(overlays.top('modal')).toBeDefined(), { timeout: 500 });
  await (leaves ? expect(opened).rejects.toThrow() : opened);
});
