/*
 * Checks the texts for ticket fees and hand baggage. Plain rule and route objects go straight into
 * the two functions, without rendering a component.
 */
import { type BaggageAllowance, baggageLines, penaltyLines } from './penalties';

it('shows the refund fee, and when a ticket can not be refunded', () => {
  // An amount of 0 on an allowed change means that the airline decides, so the no-show row has no
  // fee. The 300 after departure is ignored because `allowed` is false.
  const rule = {
    beforeDeparture: { allowed: true, amount: 300 },
    noShowBeforeDeparture: { allowed: true, amount: 0 },
    afterDeparture: { allowed: false, amount: 300 },
  };
  expect(penaltyLines(rule)).toEqual([
    { when: '起飞前', fee: '￥300', text: ' /人' },
    { when: '误机', text: '以航司规定为准' },
    { when: '起飞后', text: '成人: 不可退票和退税' },
  ]);
  expect(penaltyLines(undefined).map(({ text }) => text)).toEqual(['以航司规定为准', '以航司规定为准']);
});

const bag = (allowedPieces: number, allowedWeight: number, allowedWeightUnit?: string): BaggageAllowance => ({
  allowedPieces,
  allowedWeight,
  allowedWeightUnit,
});
// Sizes are pieces times weight, with 0 pieces counted as 1: 1×7 beats 2×5. In the second case
// both are 10, and the first one stays.
it.each([
  [[bag(1, 7, 'KG'), bag(2, 5, 'KG')], ['每人1件，每件7KG']],
  [[bag(1, 10), bag(2, 5)], ['每人1件']],
  [[bag(0, 20, 'KG')], ['每人20KG']],
  [[bag(0, 30, 'KG'), bag(0, 20, 'KG')], ['每人20KG']],
  [[bag(0, 0, 'KG')], ['每人0件']],
  [[undefined], []],
])('the hand baggage allowances %j are shown as %j', (allowances, expected) => {
  const city = { cityName: '上海' };
  const segments = allowances.map(handBaggageAllowance => ({
    departure: city,
    arrival: city,
    baggage: { adtBaggageAllowance: { handBaggageAllowance } },
  }));
  expect(baggageLines({ segments }).map(line => line.text)).toEqual(expected);
});
