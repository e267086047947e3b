/*
 * Replaces the browser's `navigator`, and so tests `DeviceGeolocation` through the web side of the
 * Capacitor plug-in. The first test follows the second request for an older position, the other
 * one the answers to a permission query.
 */
import { TestBed } from '@angular/core/testing';
import { DeviceGeolocation } from './geolocation';

it("returns the phone's new position, or one of the last minutes if the phone finds none, as often indoors", async () => {
  const [old, current] = [31.2, 31.3].map(latitude => ({ coords: { latitude, longitude: 121.5 } }));
  let isIndoors = false;
  // Behaves like Android, which prefers an old position if the app accepts one.
  const getCurrentPosition = (
    done: PositionCallback,
    fail: (error: object) => void,
    options: PositionOptions,
  ) => {
    // A request with `maximumAge` gets the old position even outdoors, so the first expectation
    // fails if the service sends it too early.
    if (options.maximumAge) done(old as GeolocationPosition);
    else if (isIndoors) fail({ code: 'OS-PLUG-GLOC-0010' });
    else done(current as GeolocationPosition);
  };
  vi.stubGlobal('navigator', { geolocation: { getCurrentPosition } });
  const device = TestBed.inject(DeviceGeolocation);
  expect(await device.getCurrentPosition()).toEqual(current.coords);
  isIndoors = true;
  expect(await device.getCurrentPosition()).toEqual(old.coords);
});

it.each([
  ['has not asked yet', 'prompt', true],
  ['has permission', 'granted', true],
  ['was refused once on Android, which allows a second request', 'prompt-with-rationale', false],
  ['was refused', 'denied', false],
  ['cannot find out, because location services are off', undefined, false],
])('if the app %s, it may ask for the position without a tap: "%s" %s', async (_case, state, mayAsk) => {
  // Without a state the query rejects, which must lead to false and not to an error.
  const query = async () => (state ? { state } : Promise.reject(new Error('OS-PLUG-GLOC-0007')));
  vi.stubGlobal('navigator', { permissions: { query } });
  expect(await TestBed.inject(DeviceGeolocation).mayAskWithoutTap()).toBe(mayAsk);
});
