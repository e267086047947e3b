import { yuanText } from '@app/shared/format/money';

/** What one passenger pays at one time; 0 or nothing means that the airline decides. */
export interface PenaltyCharge {
  allowed?: boolean;
  amount?: number;
}
export interface PenaltyRule {
  beforeDeparture?: PenaltyCharge;
  afterDeparture?: PenaltyCharge;
  noShowBeforeDeparture?: PenaltyCharge;
  noShowAfterDeparture?: PenaltyCharge;
}
export interface BaggageAllowance {
  allowedPieces?: number;
  allowedWeight?: number;
  allowedWeightUnit?: string;
}

interface PenaltySegment {
  readonly departure: { readonly cityName?: string };
  readonly arrival: { readonly cityName?: string };
  readonly baggage?: {
    readonly adtBaggageAllowance?: {
      readonly baggageAllowance?: BaggageAllowance;
      readonly handBaggageAllowance?: BaggageAllowance;
    };
  };
}
/** A route of an international flight, as far as its rules go. */
export interface PenaltyRoute {
  readonly segments?: readonly PenaltySegment[];
  readonly penalty?: {
    readonly adtPenalty?: { readonly returnPenalty?: PenaltyRule; readonly changePenalty?: PenaltyRule };
  };
}

export const routeHeading = ({ segments = [] }: PenaltyRoute): string =>
  `${segments[0]?.departure.cityName ?? ''} - ${segments.at(-1)?.arrival.cityName ?? ''}`;

const byAirline = '以航司规定为准';
const priceText = ({ amount }: PenaltyCharge) => (amount ? `${yuanText(amount)} /人` : byAirline);

/** When a refund or a change costs what. Rows without a rule of their own are left out. */
export function penaltyLines(rule: PenaltyRule | undefined): { when: string; text: string }[] {
  if (!rule) return ['起飞前', '起飞后'].map(when => ({ when, text: byAirline }));
  const flown = (charge: PenaltyCharge | undefined) =>
    charge?.allowed ? priceText(charge) : '成人: 不可退票和退税';
  const missed = (charge: PenaltyCharge | undefined) =>
    charge?.allowed ? [{ when: '误机', text: priceText(charge) }] : [];
  return [
    { when: '起飞前', text: flown(rule.beforeDeparture) },
    ...missed(rule.noShowBeforeDeparture),
    { when: '起飞后', text: flown(rule.afterDeparture) },
    ...missed(rule.noShowAfterDeparture),
  ];
}

function baggageText({ allowedPieces, allowedWeight, allowedWeightUnit }: BaggageAllowance): string {
  const weight = allowedWeight && allowedWeightUnit ? `${allowedWeight}${allowedWeightUnit}` : '';
  // Some airlines only limit the weight, whatever the number of pieces.
  if (!allowedPieces && weight) return `每人${weight}`;
  return `每人${allowedPieces ?? 0}件${weight && `，每件${weight}`}`;
}

/** On a route of several flights the smallest allowance counts. */
function smallest(allowances: readonly (BaggageAllowance | undefined)[]): BaggageAllowance | undefined {
  const size = ({ allowedPieces, allowedWeight = 0 }: BaggageAllowance) =>
    (allowedPieces || 1) * allowedWeight;
  return allowances
    .filter(allowance => !!allowance)
    .reduce<BaggageAllowance | undefined>(
      (least, next) => (least && size(least) <= size(next) ? least : next),
      undefined,
    );
}

export function baggageLines({ segments = [] }: PenaltyRoute): { kind: string; text: string }[] {
  const allowances = segments.map(segment => segment.baggage?.adtBaggageAllowance);
  return [
    { kind: '托运', allowance: smallest(allowances.map(adult => adult?.baggageAllowance)) },
    { kind: '手提', allowance: smallest(allowances.map(adult => adult?.handBaggageAllowance)) },
  ].flatMap(({ kind, allowance }) => (allowance ? [{ kind, text: baggageText(allowance) }] : []));
}
