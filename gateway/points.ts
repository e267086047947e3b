/*
 * Serves the points balance, the points history and the earning rules of the signed-in employee.
 * The histories are written as lists of changes without times. `records` turns them into dated
 * records in the server state, and both the balance and the history page read those through
 * `recordsOf`. No balance is stored, so the two can't disagree.
 */
import type {
  PointsAccountDetail,
  PointsHistoryRecord,
  PointsRule,
} from '../src/app/mine/point/points-records.ts';
import { pageOf } from './area.ts';
import type { Area, Call } from './area.ts';
import { moment } from './clock.ts';
import { employeeOf } from './session.ts';
import { part } from './server-state.ts';

type Change = Omit<PointsHistoryRecord, 'createTime'>;

/**
 * `pointsAmount` may be negative, as for a refunded ticket, or zero for an order that earns
 * nothing.
 */
const earned = (order: string, pointsAmount: number, briefInfoDescription: string): Change => ({
  pointsHistoryType: 'Order',
  bigOrderNo: order,
  pointsAmount,
  briefInfoDescription,
});
const adjusted = (pointsAmount: number, briefInfoDescription: string): Change => ({
  pointsHistoryType: 'Adjust',
  pointsAmount,
  briefInfoDescription,
});

const trips: [letter: string, points: number, text: string][] = [
  ['F', 87, '预订国内机票 上海虹桥 - 深圳宝安'],
  ['H', 46, '预订酒店 深圳南山科技园壹方酒店 2 晚'],
  ['T', 55, '预订火车票 北京南 - 上海虹桥'],
  ['F', 112, '预订国内机票 上海浦东 - 成都天府'],
  ['H', 31, '预订酒店 苏州金鸡湖云栖酒店 1 晚'],
];

/** The points of one employee over a year, with every kind of change. */
const busyYear: Change[] = [
  earned('I26010084500', 251, '预订国际机票 新加坡樟宜 - 上海浦东'),
  adjusted(200, '客服补发：航班取消，重新预订后积分未到账'),
  earned('I26010077300', -239, '国际机票退票，扣减预订时获得的积分'),
  earned('T26010074200', 0, '预订火车票，该席别不参与积分'),
  adjusted(-50, '积分商城兑换失败后的系统调整，由于商品库存与兑换记录不一致，退回的积分重复发放，现予以扣减'),
  ...Array.from({ length: 39 }, (_, index) => {
    // The five trips repeat in turn, so index 5 uses the first one again.
    const [letter, points, text] = trips[index % trips.length];
    // Index 0 gives `F25109800000`. The middle number falls by 417 with each step, which keeps the
    // order numbers distinct.
    return earned(`${letter}2510${String(98_000 - index * 417).padStart(5, '0')}00`, points, text);
  }),
  adjusted(150, '新会员注册奖励'),
];

/** The changes of points, by employee id. Employees without an entry have no points yet. */
const histories: Record<string, Change[]> = {
  'emp-lin-haiyue': busyYear,
  'emp-lin-linjiang': [
    earned('F26020011800', 340, '预订国内机票 杭州 - 北京'),
    adjusted(200, '首次下单奖励'),
  ],
  'emp-lin-member': [earned('I26030041200', 1075, '预订国际机票 上海 - 伦敦'), adjusted(200, '首次下单奖励')],
};

/**
 * The time follows from the position: offsets -3, -11, -19 and so on, down to -355 for the 45th
 * change of `busyYear`. So each list must run from the latest change to the earliest.
 */
const records = part(
  () =>
    new Map(
      Object.entries(histories).map(([id, changes]) => [
        id,
        changes.map((change, index): PointsHistoryRecord => ({
          ...change,
          createTime: moment(-3 - index * 8, '10:24:00'),
        })),
      ]),
    ),
);
/**
 * Points belong to the employee record, not to the account, so a person with several identities
 * has a separate balance for each.
 */
const recordsOf = (call: Call<object>): PointsHistoryRecord[] =>
  records(call.serverState).get(employeeOf(call).id) ?? [];

/**
 * These are only sent to the app. The histories above aren't calculated from them, so a new ratio
 * changes no balance.
 */
const rules: PointsRule[] = [
  {
    bizType: 'Flight',
    method: 'Amount',
    feeTypes: ['TicketFee', 'ChangeFee'],
    passengerTypes: ['Adult', 'Child'],
    ratio: 0.1,
  },
  { bizType: 'Hotel', method: 'Amount', feeTypes: [], passengerTypes: [], ratio: 0.05 },
  { bizType: 'Train', method: 'Person', feeTypes: [], passengerTypes: [], ratio: 2 },
  { bizType: 'IntFlight', method: 'Amount', feeTypes: ['TicketFee'], passengerTypes: ['Adult'], ratio: 0.1 },
  { bizType: 'Car', method: 'None', feeTypes: [], passengerTypes: [], ratio: 0 },
];

/**
 * For `busyYear` the sum is 2929: 2617 from the 39 repeated trips and 312 from the other six
 * changes. An employee without records gets 0 and an empty history.
 */
export const pointsArea: Area = {
  signedIn: {
    '/front/v1/points/getPointsAccountDetail': (call): PointsAccountDetail => ({
      pointsAmount: recordsOf(call).reduce((sum, { pointsAmount = 0 }) => sum + pointsAmount, 0),
    }),
    '/front/v1/points/queryPointsHistoryRecord': (call: Call<{ pageNumber?: number; pageSize?: number }>) =>
      pageOf(recordsOf(call), call.body),
    '/front/v1/pointsRule/getAll': () => rules,
  },
};
