import type { ApprovalSheet } from '../src/app/approval/records.ts';

export interface Trip {
  id: string;
  employeeId: string;
  names: string[];
  reason: string;
  legs: [from: string, to: string, start: number, end: number, transport: string][];
  created: number;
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
const pick = <T>(list: readonly T[], index: number): T => list[index % list.length];

/** Trips of the past months, all decided. */
function decidedTrips(
  count: number,
  firstId: number,
  travellersOf: (index: number) => Pick<Trip, 'employeeId' | 'names'>,
): Trip[] {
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

/** What 林知远 has decided so far. */
export const decidedByLin = (): Trip[] =>
  decidedTrips(42, 19900, index => ({
    employeeId: 'emp-zhou-haiyue',
    names: index % 7 === 3 ? ['周予安', ...colleagues.slice(1)] : [pick(colleagues, index)],
  }));

/** What 林知远 has filed and others have decided. */
export const filedByLin = (): Trip[] => [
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
  ...decidedTrips(21, 18900, () => ({ employeeId: 'emp-lin-haiyue', names: ['林知远'] })),
];
