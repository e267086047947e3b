import type { PaymentStatus } from '../../src/app/core/constants/api-enums.ts';
import type { OrderFlag, OrderProductType, PayMode } from '../../src/app/core/constants/kinds.ts';
import type { OrderStatus } from '../../src/app/core/constants/order-states.ts';
import type { OrderCategory } from '../../src/app/mine/orders/records.ts';
import { productOf } from './products.ts';

/**
 * The stages of an order. Flights are first "Booking", trains "Occupying" while seats are held; government
 * passengers may have to be verified before the payment. A paid order waits for its
 * authorisations, then for its tickets.
 */
export type Stage =
  | 'Booking'
  | 'Occupying'
  | 'Verifying'
  | 'UnPaid'
  | 'InApproval'
  | 'Issuing'
  | 'Issued'
  | 'Failed'
  | 'Cancelled';

/**
 * The smallest part that can be refunded: one traveller's ticket for one flight or
 * train, or one night of one room.
 */
export interface OrderUnit {
  id: string;
  /** The traveller or the guests of the room, joined by "、". */
  name: string;
  state: 'Booked' | 'ReturnApply' | 'Returned' | 'ChangeApply' | 'Changed';
  /** Index of the flight or train in the order's summary; without it the ticket is for all of them. */
  leg?: number;
  /** The date on which the night begins. */
  night?: string;
  /** When the refund or change is settled. */
  due?: number;
  /** The order that replaces the ticket. Without one the change is settled at `due`. */
  changeId?: string;
}

/** An authorisation that must pass before the order is ticketed. */
export interface OrderSheet {
  id: string;
  /** The auditor, who may also read the order. */
  auditorId: string;
  status: 'WaitAuthorize' | 'Passed' | 'Rejected' | 'Cancelled';
}

export interface OrderState {
  bizType: OrderProductType;
  flag: OrderFlag;
  payMode: PayMode;
  stage: Stage;
  /**
   * When the next step happens. Open refunds and changes have their own times;
   * authorisations end when the trip begins.
   */
  due?: number;
  paidAt?: number;
  units: OrderUnit[];
  sheets: OrderSheet[];
  /** The reason for which the booking fails at its next step. */
  willFail?: string;
  /** The passengers must be verified before the payment. */
  mustBeVerified?: boolean;
}

const minute = 60_000;
/** How long an order of this product can be paid. */
export const payWindowOf = (order: Pick<OrderState, 'bizType'>): number =>
  (productOf(order).payMinutes ?? 30) * minute;
/** How long a document is verified: longer than any browser test takes, even on a slow machine. */
export const verifyingTime = 3 * minute;
const issuingTime = 3_000;
export const reviewTime = 20_000;

type Step = Pick<OrderState, 'stage' | 'due'>;

/** The first step of a new order. A free order needs no payment. */
export function firstStep(order: OrderState, amount: number, now: number): Step {
  const isConfirmed = order.flag === 'Change' && productOf(order).isFreeChangeConfirmed;
  if (order.stage === 'UnPaid' && amount === 0 && !isConfirmed) return paidStep(order, now);
  const due = order.stage === 'UnPaid' ? now + payWindowOf(order) : undefined;
  return { stage: order.stage, due: order.due ?? due };
}

export function paidStep({ sheets }: Pick<OrderState, 'sheets'>, now: number): Step {
  return sheets.some(sheet => sheet.status === 'WaitAuthorize')
    ? { stage: 'InApproval', due: undefined }
    : { stage: 'Issuing', due: now + issuingTime };
}

/** A rejected authorisation also cancels an unpaid order, because it will never be ticketed. */
export function decidedStep(order: OrderState, now: number): Step {
  const isOpen = ['Booking', 'Occupying', 'Verifying', 'UnPaid', 'InApproval'].includes(order.stage);
  if (isOpen && order.sheets.some(sheet => sheet.status === 'Rejected')) {
    return { stage: 'Cancelled', due: undefined };
  }
  if (order.stage !== 'InApproval') return order;
  return paidStep(order, now);
}

/** The step that happens when the time of the current one is over. */
export function dueStep(order: OrderState, now: number): Step & Pick<OrderState, 'units'> {
  const { stage, units, willFail, mustBeVerified } = order;
  switch (stage) {
    case 'Booking':
    case 'Occupying':
    case 'Verifying':
      if (willFail) return { stage: 'Failed', due: undefined, units };
      if (stage === 'Booking' && mustBeVerified) {
        return { stage: 'Verifying', due: now + verifyingTime, units };
      }
      return { stage: 'UnPaid', due: now + payWindowOf(order), units };
    case 'UnPaid':
    case 'InApproval':
      return { stage: 'Cancelled', due: undefined, units };
    case 'Issuing':
      return { stage: 'Issued', due: undefined, units };
    case 'Issued': {
      const after = units.map(unit => (unit.due === undefined || unit.due <= now ? settled(unit) : unit));
      return { stage, due: dueOf(after), units: after };
    }
    default:
      return { stage, due: undefined, units };
  }
}

function settled(unit: OrderUnit): OrderUnit {
  if (unit.state === 'ReturnApply') return { ...unit, state: 'Returned', due: undefined };
  if (unit.state === 'ChangeApply' && !unit.changeId) return { ...unit, state: 'Changed', due: undefined };
  return unit;
}

/** When the first open refund or change is settled. */
export function dueOf(units: readonly OrderUnit[]): number | undefined {
  const dues = units.flatMap(({ due }) => due ?? []);
  return dues.length ? Math.min(...dues) : undefined;
}

export const isHeld = ({ state }: OrderUnit): boolean => state !== 'Returned' && state !== 'Changed';

interface Bought {
  units: readonly OrderUnit[];
}
/** Once everything was refunded, the order shows the refunded amount. */
export const isReturned = ({ units }: Bought): boolean => units.every(({ state }) => state === 'Returned');
/** Cancelled, failed or completely refunded. */
export const isGivenUp = (order: Bought & Pick<OrderState, 'stage'>): boolean =>
  order.stage === 'Cancelled' || order.stage === 'Failed' || isReturned(order);

/** Status of an insurance for one ticket, or for several tickets together. */
export function insuranceStatusOf(
  { stage, paidAt }: Pick<OrderState, 'stage' | 'paidAt'>,
  units: readonly OrderUnit[],
): string {
  if (paidAt && isGivenUp({ stage, units })) return 'Returned';
  return stage === 'Issued' ? 'Purchased' : 'WaitPurchase';
}

export const isWaiting = ({ units }: Pick<OrderState, 'units'>): boolean =>
  units.some(unit => unit.state === 'ReturnApply' || unit.state === 'ChangeApply');

export const canBePaid = ({ stage }: Pick<OrderState, 'stage'>): boolean => stage === 'UnPaid';
export const canBeCancelled = (order: Pick<OrderState, 'bizType' | 'stage'>): boolean =>
  (productOf(order).cancellable ?? ['UnPaid']).includes(order.stage);
/** Ignores the fare rules: each product checks those itself. */
export const isUnitOpen = ({ stage }: Pick<OrderState, 'stage'>, unit: OrderUnit): boolean =>
  stage === 'Issued' && unit.state === 'Booked';
/**
 * Whether the unit can be refunded or changed now. Some products allow only one open request for each order.
 */
export const canUnitBeGivenBack = (order: OrderState, unit: OrderUnit): boolean =>
  isUnitOpen(order, unit) && !(productOf(order).isLockedWhileWaiting && isWaiting(order));

export function paymentStatusOf({ stage, paidAt, payMode, units }: OrderState): PaymentStatus {
  if (!paidAt) return 'UnPaid';
  if (stage === 'Cancelled' || stage === 'Failed') return 'Refunded';
  const returned = units.filter(unit => unit.state === 'Returned').length;
  if (returned) return returned === units.length ? 'Refunded' : 'PartialRefund';
  return payMode === 'Personally' ? 'Paid' : 'PreBilled';
}

/** The tabs of the order centre that list an order, besides the first one, which lists all. */
export function categoriesOf(order: OrderState, isTravelOver: boolean): OrderCategory[] {
  const { stage, units } = order;
  if (stage === 'UnPaid') return ['UnPaid'];
  if (stage === 'Failed' || stage === 'Cancelled') return ['RefundOrCancel'];
  if (stage !== 'Issued') return ['Processing'];
  const found: OrderCategory[] = [];
  if (!isTravelOver && units.some(isHeld)) {
    found.push('ToTravel');
  }
  if (isWaiting(order)) found.push('Processing');
  if (units.some(unit => unit.state === 'Returned')) found.push('RefundOrCancel');
  return found;
}

/** The status codes of a product: one for each stage, and those of issued orders. */
export interface StatusCodes extends Record<Exclude<Stage, 'Issued'>, OrderStatus> {
  Issued: OrderStatus;
  /** Some units of the order were refunded or changed and others not. */
  mixed: OrderStatus;
}

/** The usual rule for `codeOf`: an open refund or change comes first, then the state that all units share. */
export const codedBy =
  ({ mixed, ...codes }: StatusCodes) =>
  (stage: Stage, units: readonly OrderUnit[]): OrderStatus => {
    // Demo orders may have a code of the dictionary as their stage.
    if (stage !== 'Issued') return codes[stage] ?? (stage as OrderStatus);
    const states = units.map(unit => unit.state);
    const waiting = states.find(state => state === 'ReturnApply' || state === 'ChangeApply');
    if (waiting) return waiting;
    const [state = 'Booked', ...others] = new Set(states);
    if (others.length) return mixed;
    return state === 'Booked' ? codes.Issued : state;
  };

/** The status code of the order, from the codes of its product. */
export const codeOf = (order: Pick<OrderState, 'bizType' | 'stage' | 'units'>): OrderStatus =>
  productOf(order).codeOf(order.stage, order.units);

/** The status code of one ticket or night. */
export const unitCodeOf = (order: OrderState, unit: OrderUnit): OrderStatus =>
  codeOf({ ...order, units: [unit] });
