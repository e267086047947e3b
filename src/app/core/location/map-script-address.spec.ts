import { mapScriptAddress } from './map-script-address';

it.each([
  [
    'a page script',
    'document.write(\'<script type="text/javascript" src="https://map.example/s?v=3&ak=k"></script>\')',
    'https://map.example/s?v=3&ak=k',
  ],
  ['the first line that ends a tag', 'src="x\nsrc="https://map.example/a.js">', 'https://map.example/a.js'],
  [
    'an http address, which becomes https',
    '<script src="http://map.example/a.js">',
    'https://map.example/a.js',
  ],
  ['an address without a protocol', '<script src="//map.example/a.js">', 'https://map.example/a.js'],
  ['an address of our own origin', `<script src="${location.origin}/map.js">`, `${location.origin}/map.js`],
  ['code in place of an address', '<script src="javascript:alert(1)">', undefined],
  ['an inline script', '<script>alert(1)</script>', undefined],
  ['nothing', undefined, undefined],
])('finds the script address in %s', (_, markup, address) => expect(mapScriptAddress(markup)).toBe(address));
