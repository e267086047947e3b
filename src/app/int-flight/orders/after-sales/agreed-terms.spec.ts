/*
 * Checks the texts that refundTerms and changeTerms put together for the user to confirm. Both get
 * the same names and routes.
 */
import type { IntFlightOrderRoute } from '../../order-records';
import { changeTerms, refundTerms } from './agreed-terms';

/**
 * All flights are ticked by default; `more` overrides this or adds a new date.
 */
const flight = (from: string, to: string, dateTime: string, more = {}) => ({
  departure: { cityName: from, dateTime },
  arrival: { cityName: to },
  isSelected: true,
  ...more,
});
/**
 * The first flight stays unticked, so both texts must begin the outbound trip in 法兰克福 and not in
 * 上海.
 */
const routes = [
  {
    segments: [
      flight('上海', '法兰克福', '2027-01-19 10:50', { isSelected: false }),
      flight('法兰克福', '伦敦', '2027-01-19 18:05', { changeDate: '2027-01-25' }),
    ],
  },
  { segments: [flight('伦敦', '上海', '2027-01-24 14:30', { changeDate: '2027-01-24' })] },
] as unknown as IntFlightOrderRoute[];
const names = ['HE/JINGXING', 'ZHOU/YUAN'];

// An involuntary refund ignores the airline's rules even if the order has them.
it.each([
  [true, { returnPolicyDesc: '起飞前收取20%' }, '起飞前收取20%'],
  [true, undefined, '按航空公司退改规则收取'],
  [false, { returnPolicyDesc: '起飞前收取20%' }, '以航空公司审核结果为准'],
])('a refund (voluntary: %s, rules: %o) costs: %s', (isVoluntary, policy, text) => {
  expect(refundTerms(names, routes, isVoluntary, { policy })).toEqual({
    about: ['HE/JINGXING、ZHOU/YUAN', '第1程 法兰克福-伦敦 01月19日 18:05', '第2程 伦敦-上海 01月24日 14:30'],
    costs: [{ name: '退票费', text }],
  });
});

// The outbound trip ends on 2027-01-25 and the return starts on 2027-01-24, hence the warning.
it('a change names the new days, and warns if the return is before the outbound flight', () => {
  expect(changeTerms(names, routes).about).toEqual([
    'HE/JINGXING、ZHOU/YUAN',
    '法兰克福-伦敦 01月19日 18:05 改至 01月25日',
    '伦敦-上海 01月24日 14:30 改至 01月24日',
    '返程的出发日期早于去程',
  ]);
});
