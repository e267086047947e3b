/*
 * Runs `isForeign` over a table of requests, each with a URL, headers and the expected verdict.
 * One test per row builds a real `Request`, so the URL and header parsing are covered too, and no
 * server has to run.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { isForeign } from './own-pages.ts';

const here = 'http://127.0.0.1:8100';
/**
 * The first path segment, `__gateway`, makes this a gateway call, so `sec-fetch-site` counts when
 * the origin is missing. The link case has the path `/` instead and is served despite the same
 * header.
 */
const call = `${here}/__gateway/due?orderId=1`;
const fromElsewhere = { 'sec-fetch-site': 'cross-site' };

const cases: [name: string, url: string, headers: Record<string, string>, isForeign: boolean][] = [
  ['a request that no browser sent', call, {}, false],
  ['a request from the app', call, { origin: here }, false],
  [
    'a request from the app at another local address',
    'http://[::1]:8100/front/x',
    { origin: 'http://localhost:4200' },
    false,
  ],
  ['a request from the Android app', call, { origin: 'https://localhost', ...fromElsewhere }, false],
  ['a request from the iOS app', call, { origin: 'capacitor://localhost', ...fromElsewhere }, false],
  [
    'a request without an origin from a page of the Android app',
    call,
    { referer: 'https://localhost/', ...fromElsewhere },
    false,
  ],
  [
    'a link from another site to the app',
    `${here}/?token=1`,
    { referer: 'https://mail.example/', ...fromElsewhere },
    false,
  ],
  ['a request from another site', call, { origin: 'https://site.example' }, true],
  [
    'a request from a site whose name begins with "localhost"',
    call,
    { origin: 'http://localhost.site.example' },
    true,
  ],
  ['a request from a page with the origin "null"', call, { origin: 'null' }, true],
  ['an image request from another site', call, fromElsewhere, true],
  ['a request to a foreign host name', 'http://site.example:8100/front/x', {}, true],
];
for (const [name, url, headers, expected] of cases) {
  test(`${name} is ${expected ? 'refused' : 'served'}`, () => {
    // Node's `Request` keeps headers such as `origin`, which browsers don't let scripts set.
    assert.equal(isForeign(new Request(url, { headers })), expected);
  });
}
