import type {
  SubscribedScenesRequest,
  WechatNotificationScene,
} from '../src/app/flight/booking/subscription/records.ts';
import { Refusal, requireFields } from './area.ts';
import type { Area, Call } from './area.ts';
import { accountOf, accounts, openSession } from './session.ts';
import { part } from './server-state.ts';

/** The WeChat user id for a sign-in code. Any text is accepted, and the same text is always the same user. */
const openIdOf = (code: string): string => `openid-${code}`;

/** Account ids by WeChat user id. */
const bindings = part(() => new Map([[openIdOf('wechat-zhou'), 'zhou']]));

/** The WeChat messages that the user wants to get about an order, by order id. */
const subscriptions = part(() => new Map<string, SubscribedScenesRequest>());
const scenes: WechatNotificationScene[] = [
  { name: 'FlightTicketSuccess', templateId: 'tOYkS2vXn4cQmR8eLw0aJdHfUzB1pGi7sNq5ExVb3Dk' },
];

interface BindBody {
  appId: string;
  code: string;
  coverOldBinding?: boolean;
}

export const wechatArea: Area = {
  open: {
    '/front/v1/account/tmc/loginWechat': ({ serverState, body }: Call<{ appId: string; code: string }>) => {
      requireFields(body, 'appId', 'code');
      const openId = openIdOf(body.code);
      const account = accounts(serverState).get(bindings(serverState).get(openId) ?? '');
      if (!account) throw new Refusal(1102, '该微信尚未绑定账号', { openId });
      return { ...openSession(serverState, account), openId };
    },
  },
  signedIn: {
    '/front/v1/flight/notification/wechat/getNotificationScenesForBooking': ({ query }) => {
      requireFields(query, 'appType');
      return scenes;
    },
    '/front/v1/flight/notification/wechat/saveSubscribedScenesForBooking': ({
      serverState,
      body,
    }: Call<SubscribedScenesRequest>) => {
      requireFields(body, 'appType', 'orderId', 'scenes', 'openId');
      subscriptions(serverState).set(body.orderId, body);
    },
    '/front/v1/account/wechatBinding/bind': (call: Call<BindBody>) => {
      requireFields(call.body, 'appId', 'code');
      const { id } = accountOf(call);
      const bound = bindings(call.serverState);
      const openId = openIdOf(call.body.code);
      const holder = bound.get(openId);
      if (holder && holder !== id) return { result: 'FailDueToWechatAccountAlreadyBound' };
      const previous = [...bound].find(([user, owner]) => owner === id && user !== openId)?.[0];
      if (previous && !call.body.coverOldBinding) return { result: 'FailDueToAccountAlreadyBound' };
      if (previous) bound.delete(previous);
      bound.set(openId, id);
      return { result: previous ? 'SuccessWithPreviousBindingCovered' : 'Success' };
    },
  },
};
