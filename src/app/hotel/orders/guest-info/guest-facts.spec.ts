/*
 * Checks which groups `orderGuestFacts` adds for the approval and the authorization of a guest,
 * and when it leaves them out.
 */
import type { HotelOrderGuest } from '../../order-records';
import { orderGuestFacts } from './guest-facts';

/**
 * `slice(1)` drops the first group, so the cases list only what follows it. Each remaining group
 * becomes one string, its facts joined by ' / '.
 */
const textOf = (guest: Partial<HotelOrderGuest>) =>
  orderGuestFacts({ guestName: '许念', payMode: 'Personally', docType: 'IdCard', ...guest })
    .slice(1)
    .map(group => group.facts.map(({ label, value }) => `${label} ${value}`).join(' / '));

const overrun = {
  wasOver: true,
  cityLevelName: '省会',
  dayMaxPrice: 450,
  totalOverPrice: 100,
  overPriceReasonText: '会议指定酒店',
};
/**
 * The excess is given for the whole stay but shown per night: 100 over the 3 `nights` appears as
 * 33.
 */
const overrunText = '超标信息 省会：酒店差旅标准450元/间夜，该员工超出标准33元/间夜 / 超标原因 会议指定酒店';
const nights = Array(3).fill({}) as HotelOrderGuest['dayInfos'];

// A waiting status names the approvers of the step that is still open, not those of the passed
// one. Without such a step the raw status stays. An authorization status of 'None' or '' hides the
// group, even if the price was over the limit.
it.each<[Partial<HotelOrderGuest>, string[]]>([
  [{ approvalInfo: { approvalStatus: 'None' } }, []],
  [{ payMode: 'CorpCredit', belongedDeptName: '研发' }, ['费用部门 研发']],
  [
    {
      approvalInfo: {
        approvalNo: 'A1',
        approvalStatus: 'WaitApproval',
        approvalHis: [
          { status: 'Passed', toAuditEmployeeNames: '沈曼青' },
          { status: 'WaitApproval', toAuditEmployeeNames: '林知远' },
        ],
      },
    },
    ['审批单号 A1 / 审批状态 待 林知远 审批'],
  ],
  [{ approvalInfo: { approvalStatus: 'WaitApproval' } }, ['审批状态 WaitApproval']],
  [{ overrun: { ...overrun, authorizeStatus: 'None' } }, []],
  [{ overrun: { authorizeStatus: '' as 'None' } }, []],
  [
    { dayInfos: nights, overrun: { ...overrun, authorizeStatus: 'Passed' } },
    [`授权状态 Passed / ${overrunText}`],
  ],
  [
    {
      overrun: {
        authorizeStatus: 'WaitAuthorize',
        authorizeHis: [{ status: 'WaitAuthorize', toAuditEmployees: [{ name: '甲' }, { name: '乙' }] }],
      },
    },
    ['授权状态 待 甲，乙 授权'],
  ],
])('the details of the guest %o', (guest, expected) => expect(textOf(guest)).toEqual(expected));
