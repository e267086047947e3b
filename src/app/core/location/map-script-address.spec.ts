import { mapScriptAddress } from './map-script-address';

it.each([
  [
    'a page script',
    'document.write(\'<script type="text/javascript" src="https://map.example/s?v=3&ak=k"></script>\')',
    'https://map.example/s?v=3&ak=k',
  ],
  ['the first line that ends a tag', 'src="x\nsrc="http://map.example/a.js">', 'http://map.example/a.js'],
  ['code in place of an address', '<script src="javascript:alert(1)">', undefined],
  ['an inline script', '<script>alert(1)</script>', undefined],
  ['nothing', undefined, undefined],
])('finds the script address in %s', (_, markup, address) => expect(mapScriptAddress(markup)).toBe(address));
