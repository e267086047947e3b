/*
 * Answers general calls with fixed or freshly computed data, without using the server state. The
 * map script takes two steps: `getBaiduMapInitScript` returns a line of JavaScript that writes a
 * script tag with the gateway's own address, and the browser then requests `/v1/map-script.js`,
 * which responds with the file's text as a `RawAnswer`.
 */
import { createHash, randomBytes } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { RawAnswer, requireFields } from './area.ts';
import type { Area, Call } from './area.ts';

/**
 * Read once at load, so a change to the file shows only after a restart, and a missing file keeps
 * the module from loading.
 */
const mapScript = readFileSync(new URL('./map-script.js', import.meta.url), 'utf8');

const serviceNumbers = [
  { corpType: 'Corporation', serviceNumber: '400-820-6601' },
  { corpType: 'Government', serviceNumber: '400-820-6602' },
  { corpType: 'SK', serviceNumber: '400-820-6603' },
  { corpType: 'GovernmentSK', serviceNumber: '400-820-6604' },
];

/** Calls that every page may send. Only `queryStubConfigs` needs a sign-in. */
export const commonArea: Area = {
  open: {
    '/front/v1/common/getCommonInfoAllCorpType': () => ({ numbers: serviceNumbers }),
    '/front/v1/common/commonInfoByCorpType': ({ query }: Call) => {
      // A missing `corpType` is refused, but an unknown one gives `null`.
      requireFields(query, 'corpType');
      return serviceNumbers.find(entry => entry.corpType === query['corpType']) ?? null;
    },
    '/front/v1/common/getServerDateTime': () => Date.now(),
    '/front/v1/common/getAppUpdateOperation': ({ body }: Call) => {
      requireFields(body, 'version');
      return { type: 'None', updateHistory: [{ content: '修复已知问题#优化使用体验' }] };
    },
    '/front/v1/common/getBaiduMapInitScript': ({ origin }: Call) =>
      `document.write('<script type="text/javascript" src="${origin}/v1/map-script.js"></script>')`,
    '/v1/map-script.js': () => new RawAnswer('text/javascript; charset=utf-8', mapScript),
    '/wechat-service/v1/outer/sign': ({ body }: Call<{ url: string; appId: string }>) => {
      requireFields(body, 'url', 'appId');
      // Whole seconds, not milliseconds. The hash and the response must contain the same timestamp
      // and nonce, so both are fixed first.
      const timestamp = Math.floor(Date.now() / 1000);
      const nonceStr = randomBytes(8).toString('hex');
      const text = `noncestr=${nonceStr}&timestamp=${timestamp}&url=${body.url}`;
      return { timestamp, nonceStr, signature: createHash('sha1').update(text).digest('hex') };
    },
  },
  signedIn: {
    '/front/v1/flightConfig/queryStubConfigs': () => ({
      enabled: true,
      ticketingApply: 'Stub',
      ticketingCallback: 'Stub',
    }),
  },
};
