import { requestAuthCode$ } from 'dingtalk-jsapi/api/runtime/permission/requestAuthCode';
// `entry/union` works in DingTalk on phones and on computers.
import client from 'dingtalk-jsapi/entry/union';
import type { DingTalkClient } from './dingtalk';

// `DingTalkBridge` loads this file with `import()` when it needs DingTalk's package. It can't call `import()`
// on the package itself: that is a CommonJS module, and its functions would be missing from the result.
export const dingTalkClient: DingTalkClient = {
  env: client.env,
  ready: done => client.ready(done),
  runtime: { permission: { requestAuthCode: requestAuthCode$ } },
};
