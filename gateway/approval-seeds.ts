/*
 * Supplies the travel approvals that the demo starts with, in a short form that the approval code
 * turns into full sheets. Dates are whole days relative to today, so the trips stay current
 * whenever the gateway runs. A few trips are written out for special cases, such as several legs
 * or long names, and `decidedTrips` generates longer lists for paging. Each exported function
 * builds its list anew.
 */
import type { ApprovalSheet } from '../src/app/approval/records.ts';

export interface Trip {
  id: string;
  employeeId: string;
  names: string[];
  reason: string;
  /**
   * One entry for each leg: `start` and `end` count days from today. For example, 5 and 8 mean in
   * five and in eight days, and -12 means twelve days ago.
   */
  legs: [from: string, to: string, start: number, end: number, transport: string][];
  /**
   * The day of the request, counted in the same way: 0 is today and -3 is three days ago.
   */
  created: number;
  /**
   * Without a status, the approval still waits for a decision.
   */
  status?: ApprovalSheet['status'];
  memo?: string;
}

const colleagues = ['周予安', '许念', '江一白', '阿依古丽·买买提', 'CHRISTOPHER ALEXANDER FITZGERALD'];
const reasons = [
  '拜访重点客户并签订年度框架协议',
  '新产线设备安装调试与操作培训，含夜班交接及安全演练，预计需要客户方工程师全程陪同',
  '季度质量例会',
  '参加行业标准化委员会年会',
  '供应商现场审核',
];
const cities = ['北京', '成都', '广州', '西安', '武汉', '乌鲁木齐', '青岛'];
/**
 * Starts again at the front after the end of the list, so any index from 0 works: index 7 of the
 * five reasons gives the third one. The list must not be empty.
 */
const pick = <T>(list: readonly T[], index: number): T => list[index % list.length];

/** Travel approvals for trips of the past months, all passed or rejected. */
function decidedTrips(
  count: number,
  firstId: number,
  travellersOf: (index: number) => Pick<Trip, 'employeeId' | 'names'>,
): Trip[] {
  // A higher index means an older trip with a lower id. Index 0 has the id `firstId`, was
  // requested 6 days ago and ran from 2 days ago until today. Index 4 was requested 18 days ago
  // and is the first rejected one; after it, every sixth is rejected. Since `index % 3` is 0 for
  // index 0, 3 and 6, these go by train. `firstId` must be far enough from other ids, because
  // `count` ids are used downwards from it.
  return Array.from({ length: count }, (_, index) => {
    const created = -6 - index * 3;
    const transport = index % 3 ? '飞机' : '火车';
    return {
      id: String(firstId - index),
      ...travellersOf(index),
      reason: pick(reasons, index),
      legs: [['上海', pick(cities, index), created + 4, created + 6, transport]],
      created,
      status: index % 6 === 4 ? 'Rejected' : 'Passed',
    };
  });
}

/** Travel approvals whose auditor is 林知远. The first two still wait for a decision. */
export const sentToLin = (): Trip[] => [
  {
    id: '20418',
    employeeId: 'emp-zhou-haiyue',
    names: ['周予安'],
    reason: '赴成都供应商处开展年度质量体系审核',
    legs: [
      ['上海', '成都', 5, 5, '飞机'],
      ['成都', '上海', 8, 8, '飞机'],
    ],
    created: -1,
    memo: '审核涉及两个厂区，需住两晚。',
  },
  {
    id: '20421',
    employeeId: 'emp-xu-haiyue',
    names: ['许念', '江一白'],
    reason: '参加广州国际机床展览会并拜访华南重点客户',
    legs: [['苏州', '广州', 9, 13, '火车']],
    created: 0,
  },
  ...decidedTrips(42, 19900, index => ({
    employeeId: 'emp-zhou-haiyue',
    names: index % 7 === 3 ? ['周予安', ...colleagues.slice(1)] : [pick(colleagues, index)],
  })),
];

/** Travel approvals that 林知远 has requested. */
export const filedByLin = (): Trip[] => [
  {
    id: '20397',
    employeeId: 'emp-lin-haiyue',
    names: ['林知远'],
    reason: '华北区季度经营分析会',
    legs: [['上海', '北京', 6, 8, '飞机']],
    created: -3,
    status: 'Passed',
  },
  {
    id: '20425',
    employeeId: 'emp-lin-haiyue',
    names: ['林知远', '周予安'],
    reason: '武汉新工厂验收',
    legs: [['上海', '武汉', 14, 16, '火车']],
    created: 0,
  },
  {
    id: '20322',
    employeeId: 'emp-lin-haiyue',
    names: ['林知远'],
    reason: '西安行业论坛',
    legs: [['上海', '西安', -12, -10, '飞机']],
    created: -20,
    status: 'Rejected',
  },
  {
    id: '20431',
    employeeId: 'emp-lin-haiyue',
    names: ['林知远', 'CHRISTOPHER ALEXANDER FITZGERALD'],
    reason: '陪同海外客户考察三地工厂',
    legs: [
      ['上海', '成都', 3, 4, '飞机'],
      ['成都', '西安', 4, 6, '火车'],
      ['西安', '上海', 6, 6, '飞机'],
    ],
    created: -1,
    memo: '客户行李较多，请预留商务车。',
  },
  {
    id: '20316',
    employeeId: 'emp-lin-haiyue',
    names: ['林知远', '周予安'],
    reason: '赴东京参加精密加工展并拜访供应商',
    legs: [['上海', '东京', 1, 40, '飞机']],
    created: -21,
    status: 'Passed',
  },
  ...decidedTrips(21, 18900, () => ({ employeeId: 'emp-lin-haiyue', names: ['林知远'] })),
];

/**
 * Kept apart from the other lists, because this trip belongs to another organisation, where 林知远
 * decides with a different employee id.
 */
export const filedInBureau = (): Trip[] => [
  {
    id: '31007',
    employeeId: 'emp-gu-linjiang',
    names: ['顾清扬'],
    reason: '赴省财政厅参加预算编制培训',
    legs: [['临江', '杭州', 4, 6, '火车']],
    created: -1,
  },
];
