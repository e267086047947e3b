/*
 * Checks two things: that the query built from a place can be parsed back to the same names, and
 * that the service chooses between map app and website by the answer of the installed-apps check.
 */
import { TestBed } from '@angular/core/testing';
import { InAppBrowser } from '@app/core/device/in-app-browser';
import { InstalledApps } from '@app/core/device/installed-apps';
import { MapGuideService, getLocation } from './map-guide.service';

/**
 * The longitude is text on purpose, as both types are accepted. Unencoded, the & or # in the title
 * would end its value early.
 */
const place = { latitude: 22.5, longitude: '113.9', title: '清屿茶&舍#1', content: '滨河路 100%' };

it('escapes names in the map URL', () => {
  const query = getLocation(place);
  expect(query).toMatch(/^location=22\.500000,113\.900000&title=/);
  const params = new URLSearchParams(query);
  expect([params.get('title'), params.get('content')]).toEqual([place.title, place.content]);
});

// In the third case the check itself rejects. The service has to catch that and open the website,
// as it does for false.
it.each([
  [
    'the map app',
    async () => true,
    /^baidumap:\/\/map\/marker\?location=.*&src=com\.movari\.TMC$/,
    '_system',
  ],
  [
    'the in-app browser if the map app is not installed',
    async () => false,
    /^https:.*\/marker\?.*&output=html$/,
    place.title,
  ],
  [
    'the browser if the app runs there',
    () => Promise.reject(new Error('no plugin')),
    /^https:.*&output=html$/,
    place.title,
  ],
])('opens the position of a hotel in %s', async (_name, has, address, kind) => {
  // One spy serves both ways of opening. The second argument tells them apart: '_system' for the
  // app, the title for the website.
  const open = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: InstalledApps, useValue: { has } },
      { provide: InAppBrowser, useValue: { open, openDocument: open } },
    ],
  });
  await TestBed.inject(MapGuideService).open(place);
  // The outer array has one entry, so a second call would fail the test. Further arguments, such
  // as the options for the app, are ignored.
  expect(open.mock.calls).toEqual([expect.arrayContaining([expect.stringMatching(address), kind])]);
});
