/*
 * Stores the feedback that users send and returns it as a paged list or in detail. Each account
 * has its own list in the server state, newest first, and all handlers reach it through
 * `sheetsOf`. Stored records hold plain timestamps; `shown` turns them into the app's format at
 * the moment of each request.
 */
import type { FeedbackCreateRequest, FeedbackSheet } from '../src/app/mine/feedback/records.ts';
import { isMobile } from './accounts.ts';
import { Refusal, pageOf, requireFields } from './area.ts';
import type { Area, Call } from './area.ts';
import { clockAt } from './clock.ts';
import { accountOf } from './session.ts';
import { newId, part } from './server-state.ts';

interface Sheet extends Omit<FeedbackSheet, 'accepted' | 'createDateTime'> {
  sentAt: number;
  /**
   * The time from which the app marks the feedback as "已受理". For new feedback, this is one minute after it
   * was sent.
   */
  acceptedAt: number;
}

const minute = 60_000;
const day = 24 * 60 * minute;

const texts = [
  '行程单里的航班时间和短信通知不一致，短信上是 14:05 起飞，应用里是 13:50，希望核对一下。',
  '酒店列表按价格排序以后，往下翻几页又变回了推荐排序。',
  '希望审批单可以批量通过，每周一上午要逐个点开三十多个申请。\n另外，能不能在列表里直接看到预算部门？',
  '发票抬头能不能支持从企业名录里搜索，现在要手工输入税号，很容易输错。',
  '改签以后没有收到新的登机口提醒。',
  '客服态度很好，问题当天就解决了，谢谢！',
];

const pictures = ['slides/slide1', 'slides/slide2', 'rocket'].map(name => `assets/imgs/${name}.png`);

const seed = (): Sheet[] =>
  Array.from({ length: 25 }, (_, index) => {
    // Each entry is 6 days and 47 minutes older than the one before. Index 2, for example, lies 13
    // days and 94 minutes back.
    const sentAt = Date.now() - (index * 6 + 1) * day - index * 47 * minute;
    // The newest entry gets `Infinity` below and so stays unaccepted for good.
    const isAccepted = index > 0;
    return {
      id: `feedback-${25 - index}`,
      description: texts[index % texts.length],
      pictureUrls: index === 1 ? pictures : [],
      sentAt,
      acceptedAt: isAccepted ? sentAt + day : Infinity,
    };
  });

const sheets = part(() => new Map([['lin', seed()]]));

/**
 * Acceptance is worked out anew on each read, so no timer has to update the stored record.
 */
const shown = ({ sentAt, acceptedAt, ...sheet }: Sheet): FeedbackSheet => ({
  ...sheet,
  createDateTime: clockAt(sentAt),
  accepted: acceptedAt <= Date.now(),
});

/**
 * Returns the stored array itself, not a copy, because `create` adds to it. An account without
 * feedback first gets an empty list in the map.
 */
function sheetsOf(call: Call<object>): Sheet[] {
  const { id } = accountOf(call);
  const all = sheets(call.serverState);
  if (!all.has(id)) all.set(id, []);
  return all.get(id)!;
}

function create(call: Call<FeedbackCreateRequest>): void {
  const { description, contactTel, pictureUrls = [] } = call.body;
  requireFields(call.body, 'description', 'contactTel');
  if (!isMobile(contactTel)) throw new Refusal(1501, '请输入正确的手机号码');
  if (description.length > 300 || pictureUrls.length > 3) throw new Refusal(1502, '反馈内容过长');
  const sentAt = Date.now();
  const sheet = { id: newId(), description, pictureUrls, sentAt, acceptedAt: sentAt + minute };
  // Adding at the front keeps the list newest first, like the seed.
  sheetsOf(call).unshift(sheet);
}

export const feedbackArea: Area = {
  signedIn: {
    '/front/v1/feedback/create': create,
    '/front/v1/feedback/query': (call: Call<{ pageNumber?: number; pageSize?: number }>) =>
      pageOf(sheetsOf(call).map(shown), call.body),
    '/front/v1/feedback/queryDetail': (call: Call<{ id: string }>) => {
      // Only the caller's own list is searched, so the id of another account's feedback is refused
      // like an unknown one.
      const sheet = sheetsOf(call).find(({ id }) => id === call.body.id);
      if (!sheet) throw new Refusal(1503, '该反馈不存在');
      return { ...shown(sheet), history: [] };
    },
  },
};
