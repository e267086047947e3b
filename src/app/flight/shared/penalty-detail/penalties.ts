import { yuanText } from '@app/shared/format/money';

/**
 * The fee that one passenger pays for a refund or a change. If the amount is 0 or missing, the airline
 * decides on the fee.
 */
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
/** The data of an international route that the window with the fare rules needs. */
export interface PenaltyRoute {
  readonly segments?: readonly PenaltySegment[];
  readonly penalty?: {
    readonly adtPenalty?: { readonly returnPenalty?: PenaltyRule; readonly changePenalty?: PenaltyRule };
  };
}

export const routeHeading = ({ segments = [] }: PenaltyRoute): string =>
  `${segments[0]?.departure.cityName ?? ''} - ${segments.at(-1)?.arrival.cityName ?? ''}`;

interface PenaltyLine {
  when: string;
  /** The fee, which is shown in the colour of prices before the text. */
  fee?: string;
  text: string;
}

const byAirline = '以航司规定为准';
const priceOf = ({ amount }: PenaltyCharge): Omit<PenaltyLine, 'when'> =>
  amount ? { fee: yuanText(amount), text: ' /人' } : { text: byAirline };

/**
 * Returns the rows with the fees of a refund or change, before and after the departure. There are rows for a
 * missed flight only if it can still be refunded or changed.
 */
export function penaltyLines(rule: PenaltyRule | undefined): PenaltyLine[] {
  if (!rule) return ['起飞前', '起飞后'].map(when => ({ when, text: byAirline }));
  const flown = (charge: PenaltyCharge | undefined) =>
    charge?.allowed ? priceOf(charge) : { text: '成人: 不可退票和退税' };
  const missed = (charge: PenaltyCharge | undefined) =>
    charge?.allowed ? [{ when: '误机', ...priceOf(charge) }] : [];
  return [
    { when: '起飞前', ...flown(rule.beforeDeparture) },
    ...missed(rule.noShowBeforeDeparture),
    { when: '起飞后', ...flown(rule.afterDeparture) },
    ...missed(rule.noShowAfterDeparture),
  ];
}

function baggageText({ allowedPieces, allowedWeight, allowedWeightUnit }: BaggageAllowance): string {
  const weight = allowedWeight && allowedWeightUnit ? `${allowedWeight}${allowedWeightUnit}` : '';
  // Some airlines only limit the weight of the baggage, whatever the number of pieces.
  if (!allowedPieces && weight) return `每人${weight}`;
  return `每人${allowedPieces ?? 0}件${weight && `，每件${weight}`}`;
}

/** Returns the smallest baggage allowance of a route's flights, which applies to the whole route. */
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
