/**
 * A step of the fee table for refunds and changes. `refund` and `change` are shares of the fare, such as
 * 0.1, and apply until `hoursBefore` hours before departure.
 */
export interface FeeStep {
  /** The step ends this many hours before the departure. The last step never ends (`-Infinity`). */
  hoursBefore: number;
  refund: number;
  change: number;
}

const hours = [168, 48, 4, -Infinity];
const steps = (refund: number[], change: number[]): FeeStep[] =>
  hours.map((hoursBefore, index) => ({ hoursBefore, refund: refund[index], change: change[index] }));
const lowFees = steps([0, 0.05, 0.1, 0.15], [0, 0, 0.05, 0.1]);
const mediumFees = steps([0.1, 0.2, 0.3, 0.4], [0.05, 0.1, 0.2, 0.3]);
const highFees = steps([0.3, 0.5, 0.7, 1], [0.2, 0.3, 0.5, 0.7]);

/**
 * The refund and change fees of a booking class. They are lowest for first class (F), business class (J),
 * premium economy (W) and the two most expensive classes of economy (Y and B).
 */
export function feeStepsOf(bunkCode: string): FeeStep[] {
  if (['Y', 'B', 'W', 'J', 'F'].includes(bunkCode)) return lowFees;
  return ['M', 'H', 'K'].includes(bunkCode) ? mediumFees : highFees;
}

const words = [
  '起飞前7天（含）以前',
  '起飞前7天至48小时（含）',
  '起飞前48小时至4小时（含）',
  '起飞前4小时以内及起飞后',
];

function ruleText(bunkCode: string, kind: 'refund' | 'change', name: string): string {
  return feeStepsOf(bunkCode)
    .map((step, index) => {
      const share = step[kind];
      const fee = share === 0 ? `免费${name}` : share === 1 ? `不可${name}` : `收取票面价${share * 100}%`;
      return `${words[index]}：${fee}`;
    })
    .join('；');
}

/** The fare rules that the app shows, and that an order stores. */
export function fareRule(airline: string, bunkCode: string) {
  const isFront = ['J', 'F'].includes(bunkCode);
  // HO sells its cheapest fares without checked baggage.
  const kilos = isFront ? 30 : airline === 'HO' && bunkCode === 'V' ? 0 : 20;
  return {
    returnPolicy: ruleText(bunkCode, 'refund', '退票'),
    changePolicy: ruleText(bunkCode, 'change', '改签'),
    changeAllowed: feeStepsOf(bunkCode) === lowFees ? '允许签转' : '不允许签转',
    freeBaggageDesc: kilos ? `托运行李${kilos}KG` : '无免费托运行李',
    freeHandBaggageDesc: isFront ? '2件，每件不超过8KG' : '1件，不超过8KG',
    attentions: '改签时如有票价差额，需补足差价。',
  };
}
