/*
 * Checks which URL is taken from the gateway's markup. A row holds the end of the test's title,
 * the markup and the expected address.
 */
import { mapScriptAddress } from './map-script-address';

// In the second row, `src="x` has no closing `">` on its line. The pattern's dot doesn't match a
// line break, so the match starts on the next line.
it.each([
  [
    'is read from a `document.write` call',
    'document.write(\'<script type="text/javascript" src="https://map.example/s?v=3&ak=k"></script>\')',
    'https://map.example/s?v=3&ak=k',
  ],
  [
    'is read from the first line with a complete tag',
    'src="x\nsrc="https://map.example/a.js">',
    'https://map.example/a.js',
  ],
  ['changes from http to https', '<script src="http://map.example/a.js">', 'https://map.example/a.js'],
  ['gets https if it has no protocol', '<script src="//map.example/a.js">', 'https://map.example/a.js'],
  [
    "stays as it is on the app's own origin",
    `<script src="${location.origin}/map.js">`,
    `${location.origin}/map.js`,
  ],
  ['is missing if the markup holds code instead', '<script src="javascript:alert(1)">', undefined],
  ['is missing in an inline script', '<script>alert(1)</script>', undefined],
  ['is missing without markup', undefined, undefined],
])('the address of the map script %s', (_, markup, address) =>
  expect(mapScriptAddress(markup)).toBe(address),
);
