import type { PaymentStatus } from '../../src/app/core/constants/api-enums.ts';
import type { OrderFlag, OrderProductType, PayMode } from '../../src/app/core/constants/kinds.ts';
import type { OrderStatus } from '../../src/app/core/constants/order-states.ts';
import type { OrderCategory } from '../../src/app/mine/orders/records.ts';
import { productOf } from './products.ts';

/**
 * The stages of an order. Flights begin with "Booking", trains with "Occupying", until their seats are
 * reserved. "Verifying" is the check of government passengers' official cards before the payment. A paid
 * order waits for its authorisations, then for its tickets.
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
 * The smallest part of an order that can be refunded: one traveller's ticket for one flight or train, or one
 * night of one room.
 */
export interface OrderUnit {
  id: string;
  /** The name of the traveller, or the names of the room's guests, joined by "、". */
  name: string;
  state: 'Booked' | 'ReturnApply' | 'Returned' | 'ChangeApply' | 'Changed';
  /**
   * The flight or train for which the ticket is valid, as an index: 0 is the first of the `routes` in the
   * order's field `summary`. A ticket without this field is valid for all of them.
   */
  leg?: number;
  /** The date on which the night begins. */
  night?: string;
  /** The time at which the refund or change will be settled. */
  due?: number;
  /**
   * The id of the new order that replaces this ticket, if the user changes it. The ticket counts as changed
   * once the new order is ticketed.
   */
  changeId?: string;
}

/** An authorisation that must pass before the order is ticketed. */
export interface OrderSheet {
  id: string;
  /** Id of the employee who decides about the authorisation. */
  auditorId: string;
  status: 'WaitAuthorize' | 'Passed' | 'Rejected' | 'Cancelled';
}

export interface OrderState {
  bizType: OrderProductType;
  flag: OrderFlag;
  payMode: PayMode;
  stage: Stage;
  /**
   * The time at which the order enters its next stage. Refunds and changes have their own times in `units`.
   * An order that waits for its authorisation has none: it is cancelled when the trip begins.
   */
  due?: number;
  paidAt?: number;
  units: OrderUnit[];
  sheets: OrderSheet[];
  /** If set, the next step of the order fails with this reason. Used for simulated failures. */
  willFail?: string;
  /** Whether a passenger's official card must be checked by hand before the payment. */
  mustBeVerified?: boolean;
}

const minute = 60_000;
/** How long the user can pay an order of this product, in milliseconds. */
export const payWindowOf = (order: Pick<OrderState, 'bizType'>): number =>
  (productOf(order).payMinutes ?? 30) * minute;
/**
 * How long the check of a passenger's official card by hand takes. It is longer than a browser test, so that
 * tests can rely on the state "still checking".
 */
export const verifyingTime = 3 * minute;
const issuingTime = 3_000;
export const reviewTime = 20_000;

type Step = Pick<OrderState, 'stage' | 'due'>;

/**
 * The first stage of a new order. An order that costs nothing skips the payment, unless the user must confirm
 * a free change with a payment of 0 (`isFreeChangeConfirmed`).
 */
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

/**
 * The stage of an order after the decision about its authorisation. A rejection cancels the order even before
 * it is paid, because it would never be ticketed.
 */
export function decidedStep(order: OrderState, now: number): Step {
  const isOpen = ['Booking', 'Occupying', 'Verifying', 'UnPaid', 'InApproval'].includes(order.stage);
  if (isOpen && order.sheets.some(sheet => sheet.status === 'Rejected')) {
    return { stage: 'Cancelled', due: undefined };
  }
  if (order.stage !== 'InApproval') return order;
  return paidStep(order, now);
}

/** The next stage of an order whose current one has ended. */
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

/** The time at which the earliest open refund or change will be settled. Undefined if none is open. */
export function dueOf(units: readonly OrderUnit[]): number | undefined {
  const dues = units.flatMap(({ due }) => due ?? []);
  return dues.length ? Math.min(...dues) : undefined;
}

export const isHeld = ({ state }: OrderUnit): boolean => state !== 'Returned' && state !== 'Changed';

interface Bought {
  units: readonly OrderUnit[];
}
/** Whether all tickets or nights were refunded. The order then shows the refunded amount. */
export const isReturned = ({ units }: Bought): boolean => units.every(({ state }) => state === 'Returned');
/** Whether the order was cancelled, has failed or was completely refunded. */
export const isGivenUp = (order: Bought & Pick<OrderState, 'stage'>): boolean =>
  order.stage === 'Cancelled' || order.stage === 'Failed' || isReturned(order);

/** The status of an insurance that covers these tickets. */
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
/**
 * Whether the ticket or hotel night is booked, and the user hasn't requested a refund or change of it yet.
 * Doesn't check whether the fare rules allow one.
 */
export const isUnitOpen = ({ stage }: Pick<OrderState, 'stage'>, unit: OrderUnit): boolean =>
  stage === 'Issued' && unit.state === 'Booked';
/**
 * Whether the ticket or hotel night can be refunded or changed now. In a flight order, an open request blocks
 * all other tickets.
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

/**
 * The tabs of the order list that contain this order. The first tab isn't included, because it lists all
 * orders.
 */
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

/** The status codes of a product: one for each stage, and more for issued orders with refunds or changes. */
export interface StatusCodes extends Record<Exclude<Stage, 'Issued'>, OrderStatus> {
  Issued: OrderStatus;
  /** The code of an issued order of which only some tickets or nights were refunded or changed. */
  mixed: OrderStatus;
}

/**
 * Makes the function `codeOf` of a product (see `ProductRules`) from its status codes. The code of an issued
 * order depends on its tickets or nights:
 * - One has an open refund or change: "ReturnApply" or "ChangeApply".
 * - All are in the same state: the code of this state, such as "Returned".
 * - Otherwise: `mixed`.
 */
export const codedBy =
  ({ mixed, ...codes }: StatusCodes) =>
  (stage: Stage, units: readonly OrderUnit[]): OrderStatus => {
    // You can also give a demo order a status code as its stage, such as "Ticketing".
    if (stage !== 'Issued') return codes[stage] ?? (stage as OrderStatus);
    const states = units.map(unit => unit.state);
    const waiting = states.find(state => state === 'ReturnApply' || state === 'ChangeApply');
    if (waiting) return waiting;
    const [state = 'Booked', ...others] = new Set(states);
    if (others.length) return mixed;
    return state === 'Booked' ? codes.Issued : state;
  };

/** The current status code of the order. */
export const codeOf = (order: Pick<OrderState, 'bizType' | 'stage' | 'units'>): OrderStatus =>
  productOf(order).codeOf(order.stage, order.units);

/** The current status code of one ticket or night. */
export const unitCodeOf = (order: OrderState, unit: OrderUnit): OrderStatus =>
  codeOf({ ...order, units: [unit] });
