import { requestAuthCode$ } from 'dingtalk-jsapi/api/runtime/permission/requestAuthCode';
// Knows the client on computers, too.
import client from 'dingtalk-jsapi/entry/union';
import type { DingTalkClient } from './dingtalk';

// Lies in a file of its own: an `import()` of these files themselves would bring no names along.
export const dingTalkClient: DingTalkClient = {
  env: client.env,
  ready: done => client.ready(done),
  runtime: { permission: { requestAuthCode: requestAuthCode$ } },
};
