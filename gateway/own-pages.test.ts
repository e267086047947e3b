import assert from 'node:assert/strict';
import { test } from 'node:test';
import { isForeign } from './own-pages.ts';

const here = 'http://127.0.0.1:8100';
const call = `${here}/__gateway/due?orderId=1`;
const fromElsewhere = { 'sec-fetch-site': 'cross-site' };

const cases: [name: string, url: string, headers: Record<string, string>, isForeign: boolean][] = [
  ['a script without a browser', call, {}, false],
  ['the app', call, { origin: here }, false],
  ['the app by another name', 'http://[::1]:8100/front/x', { origin: 'http://localhost:4200' }, false],
  ['the Android shell', call, { origin: 'https://localhost', ...fromElsewhere }, false],
  ['the iOS shell', call, { origin: 'capacitor://localhost', ...fromElsewhere }, false],
  ['a script of the shell', call, { referer: 'https://localhost/', ...fromElsewhere }, false],
  ['a link to the app', `${here}/?token=1`, { referer: 'https://mail.example/', ...fromElsewhere }, false],
  ['another site', call, { origin: 'https://site.example' }, true],
  ['another site that looks like ours', call, { origin: 'http://localhost.site.example' }, true],
  ['a page without an origin', call, { origin: 'null' }, true],
  ['a picture on another site', call, fromElsewhere, true],
  ['a name that leads here', 'http://site.example:8100/front/x', {}, true],
];
for (const [name, url, headers, expected] of cases) {
  test(`${name} is ${expected ? 'refused' : 'served'}`, () => {
    assert.equal(isForeign(new Request(url, { headers })), expected);
  });
}
