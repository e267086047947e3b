/*
 * Checks which addresses `InAppBrowser` opens, and how: `openPage` in a window on a phone,
 * `openDocument` in a modal inside WeChat and DingTalk. The platform, the user agent and
 * `window.open` are replaced for each case.
 */
import { TestBed } from '@angular/core/testing';
import { Capacitor } from '@capacitor/core';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import { DocumentWindowComponent } from './document-window.component';
import { InAppBrowser } from './in-app-browser';

// Only the web address may open a window. The space and tab in the last row must not hide its
// scheme.
it.each([
  ['https://files.example/pass.pdf', 1],
  ['intent://pay#Intent;scheme=bank;end', 0],
  ['tel:95188', 0],
  [' \tsms:95188', 0],
])("the gateway's address %s opens %i windows on a phone", (url, times) => {
  vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true);
  const open = vi.spyOn(window, 'open').mockReturnValue(null);
  TestBed.inject(InAppBrowser).openPage(url);
  expect(open).toHaveBeenCalledTimes(times);
  vi.restoreAllMocks();
});

it.each([
  ['MicroMessenger', 'https://files.example/rules.pdf', true],
  ['MicroMessenger', 'javascript:alert(1)', false],
  ['AliApp(DingTalk/8.0.5)', 'https://files.example/rules.pdf', true],
])('%s shows the document %s in a modal: %s', async (client, url, isShown) => {
  const overlays = new FakeOverlays();
  TestBed.configureTestingModule({ providers: [provideOverlays(overlays)] });
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(client);
  const open = vi.spyOn(window, 'open').mockReturnValue(null);
  TestBed.inject(InAppBrowser).openDocument(url, '购票须知');
  // Lets pending imports finish, so that a modal for the rejected address would be counted below.
  await vi.dynamicImportSettled();
  if (isShown) {
    await vi.waitFor(() =>
      expect(overlays.top('modal')?.options).toMatchObject({
        component: DocumentWindowComponent,
        componentProps: { url, name: '购票须知' },
      }),
    );
  }
  // Expects one modal or none, and in both cases no call of `window.open`.
  expect([overlays.created.length, open.mock.calls]).toEqual([Number(isShown), []]);
  vi.restoreAllMocks();
});
