import { Capacitor } from '@capacitor/core';
import { InAppBrowser } from './in-app-browser';

it.each([
  ['https://files.example/pass.pdf', 1],
  ['intent://pay#Intent;scheme=bank;end', 0],
  ['tel:95188', 0],
  [' \tsms:95188', 0],
])('an address of the gateway, %s, opens %i windows on a phone', (url, times) => {
  vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true);
  const open = vi.spyOn(window, 'open').mockReturnValue(null);
  new InAppBrowser().openDocument(url);
  expect(open).toHaveBeenCalledTimes(times);
  vi.restoreAllMocks();
});
