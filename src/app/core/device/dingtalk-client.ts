import { requestAuthCode$ } from 'dingtalk-jsapi/api/runtime/permission/requestAuthCode';
// `entry/union` works in DingTalk on phones and on computers.
import client from 'dingtalk-jsapi/entry/union';
import type { DingTalkClient } from './dingtalk';

// The functions of DingTalk's package that the app uses. The app loads this file with `import()`, and not the
// package itself: it consists of CommonJS files, whose named exports `import()` doesn't find.
export const dingTalkClient: DingTalkClient = {
  env: client.env,
  ready: done => client.ready(done),
  runtime: { permission: { requestAuthCode: requestAuthCode$ } },
};
