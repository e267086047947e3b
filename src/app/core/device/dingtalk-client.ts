import { requestAuthCode$ } from 'dingtalk-jsapi/api/runtime/permission/requestAuthCode';
// `entry/union` works in DingTalk on phones and on computers.
import client from 'dingtalk-jsapi/entry/union';
import type { DingTalkClient } from './dingtalk';

// Load this file with `import()`, not DingTalk's package: the package's exports would be missing.
export const dingTalkClient: DingTalkClient = {
  env: client.env,
  ready: done => client.ready(done),
  runtime: { permission: { requestAuthCode: requestAuthCode$ } },
};
