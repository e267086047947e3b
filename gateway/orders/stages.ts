import type { PaymentStatus } from '../../src/app/core/constants/api-enums.ts';
import type { OrderFlag, OrderProductType, PayMode } from '../../src/app/core/constants/kinds.ts';
import type { OrderStatus } from '../../src/app/core/constants/order-states.ts';
import type { OrderCategory } from '../../src/app/mine/orders/records.ts';
import { productOf } from './products.ts';

/**
 * Where an order stands. A flight is booked and a train seat held first; a government identity may have to
 * be verified before the payment. A paid order waits for its authorisations, then for its tickets.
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

/** What can be given back by itself: the ticket of one traveller for one leg, or one night of one room. */
export interface OrderUnit {
  id: string;
  /** Who travels, or sleeps there; several are joined by "、". */
  name: string;
  state: 'Booked' | 'ReturnApply' | 'Returned' | 'ChangeApply' | 'Changed';
  /** Which leg of the order's summary the ticket is for; all of them unless given. */
  leg?: number;
  /** The day on which the night begins. */
  night?: string;
  /** When what was applied for is settled. */
  due?: number;
  /** The order that replaces the ticket; without one a change is settled by time. */
  changeId?: string;
}

/** An authorisation that the order waits for before it is ticketed. */
export interface OrderSheet {
  id: string;
  /** Who decides, and may therefore read the order. */
  auditorId: string;
  status: 'WaitAuthorize' | 'Passed' | 'Rejected' | 'Cancelled';
}

export interface OrderState {
  bizType: OrderProductType;
  flag: OrderFlag;
  payMode: PayMode;
  stage: Stage;
  /** When the next step happens by itself; `dueOf` tells it for units that wait, the trip for authorisations. */
  due?: number;
  paidAt?: number;
  units: OrderUnit[];
  sheets: OrderSheet[];
  /** The booking fails at its next step, for this reason. */
  willFail?: string;
  /** An identity has to be verified before the payment. */
  mustBeVerified?: boolean;
}

const minute = 60_000;
/** How long an order of this product waits for its payment. */
export const payWindowOf = (order: Pick<OrderState, 'bizType'>): number =>
  (productOf(order).payMinutes ?? 30) * minute;
/** Also the answer to whoever asks about an identity again. Longer than any browser test lasts, on a slow machine too. */
export const verifyingTime = 3 * minute;
const issuingTime = 3_000;
export const reviewTime = 20_000;

type Step = Pick<OrderState, 'stage' | 'due'>;

/** Where a new order starts; what costs nothing needs no payment. */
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

/** A refusal ends the order also before it is paid: nobody pays for what will not be ticketed. */
export function decidedStep(order: OrderState, now: number): Step {
  const isOpen = ['Booking', 'Occupying', 'Verifying', 'UnPaid', 'InApproval'].includes(order.stage);
  if (isOpen && order.sheets.some(sheet => sheet.status === 'Rejected')) {
    return { stage: 'Cancelled', due: undefined };
  }
  if (order.stage !== 'InApproval') return order;
  return paidStep(order, now);
}

/** The step that is taken when its time has come. */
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

/** When the first of the units that wait is settled. */
export function dueOf(units: readonly OrderUnit[]): number | undefined {
  const dues = units.flatMap(({ due }) => due ?? []);
  return dues.length ? Math.min(...dues) : undefined;
}

export const isHeld = ({ state }: OrderUnit): boolean => state !== 'Returned' && state !== 'Changed';

interface Bought {
  units: readonly OrderUnit[];
}
/** Once every ticket or night was given back, the order tells of the refund. */
export const isReturned = ({ units }: Bought): boolean => units.every(({ state }) => state === 'Returned');
/** Nothing is left of what was booked. */
export const isGivenUp = (order: Bought & Pick<OrderState, 'stage'>): boolean =>
  order.stage === 'Cancelled' || order.stage === 'Failed' || isReturned(order);

/** The insurance of one ticket, or of several that it covers together. */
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
/** Whether a fare allows to return or change it is for the product to say. */
export const isUnitOpen = ({ stage }: Pick<OrderState, 'stage'>, unit: OrderUnit): boolean =>
  stage === 'Issued' && unit.state === 'Booked';
/** Returned or changed at this moment: another unit of the order may have to come first. */
export const canUnitBeGivenBack = (order: OrderState, unit: OrderUnit): boolean =>
  isUnitOpen(order, unit) && !(productOf(order).isLockedWhileWaiting && isWaiting(order));

export function paymentStatusOf({ stage, paidAt, payMode, units }: OrderState): PaymentStatus {
  if (!paidAt) return 'UnPaid';
  if (stage === 'Cancelled' || stage === 'Failed') return 'Refunded';
  const returned = units.filter(unit => unit.state === 'Returned').length;
  if (returned) return returned === units.length ? 'Refunded' : 'PartialRefund';
  return payMode === 'Personally' ? 'Paid' : 'PreBilled';
}

/** The tabs of the order centre that list an order; all orders stand in the first one. */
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

/** The dictionary of a product: a code for each stage, and for what a finished order is made of. */
export interface StatusCodes extends Record<Exclude<Stage, 'Issued'>, OrderStatus> {
  Issued: OrderStatus;
  /** The units of an order have come to different ends. */
  mixed: OrderStatus;
}

/** The usual rule for `codeOf`: what waits tells first, then what all units have in common. */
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

/** The status as the dictionary of the product codes it. */
export const codeOf = (order: Pick<OrderState, 'bizType' | 'stage' | 'units'>): OrderStatus =>
  productOf(order).codeOf(order.stage, order.units);

/** The status of one ticket or night, in the same dictionary. */
export const unitCodeOf = (order: OrderState, unit: OrderUnit): OrderStatus =>
  codeOf({ ...order, units: [unit] });
