/*
 * Checks that `withDefaults` fills gaps without replacing given values, and that the keys of
 * field-defaults.json still match registered calls.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { areas } from './areas.ts';
import { optionalFields, withDefaults } from './field-defaults.ts';

test('a passenger without an email or a fee gets the defaults, and keeps what was set', () => {
  const passenger = { id: '7', email: undefined, verifyResult: null, wasEmployee: true };
  const { passengers } = withDefaults(
    { passengers: [passenger] },
    '/front/v1/flight/getFlightOrderDetail',
  ) as {
    passengers: object[];
  };
  assert.partialDeepStrictEqual(passengers, [{ id: '7', email: '', wasEmployee: true, aeroplanCards: [] }]);
});

test('every call with known default values still exists', () => {
  const paths = new Set(areas.flatMap(area => Object.keys({ ...area.open, ...area.signedIn })));
  // A key may continue with field names after the path, so everything from the first dot is cut
  // off before the comparison.
  const gone = Object.keys(optionalFields).filter(kind => !paths.has(kind.replace(/\..*/, '')));
  assert.deepEqual(gone, []);
});
