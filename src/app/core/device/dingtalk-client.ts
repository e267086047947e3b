import { requestAuthCode$ } from 'dingtalk-jsapi/api/runtime/permission/requestAuthCode';
// This part of the package works in DingTalk on phones and on computers.
import client from 'dingtalk-jsapi/entry/union';
import type { DingTalkClient } from './dingtalk';

// An `import()` of these CommonJS files would return no named exports, so this file wraps them.
export const dingTalkClient: DingTalkClient = {
  env: client.env,
  ready: done => client.ready(done),
  runtime: { permission: { requestAuthCode: requestAuthCode$ } },
};
