import type { PaymentStatus } from '../../src/app/core/constants/api-enums.ts';
import type { OrderFlag, OrderProductType, PayMode } from '../../src/app/core/constants/kinds.ts';
import type { OrderCategory } from '../../src/app/mine/orders/records.ts';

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

/** A ticket, or a room. */
export interface OrderUnit {
  id: string;
  name: string;
  state: 'Booked' | 'ReturnApply' | 'Returned' | 'ChangeApply' | 'Changed';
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
  /** When the next step happens by itself. */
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
const payWindow = 30 * minute;
/** Also the answer to whoever asks about an identity again. */
export const verifyingTime = minute;
const issuingTime = 3_000;
export const reviewTime = 20_000;

type Step = Pick<OrderState, 'stage' | 'due'>;

/** Where a new order starts; what costs nothing needs no payment. */
export function firstStep(order: OrderState, amount: number, now: number): Step {
  if (order.stage === 'UnPaid' && amount === 0) return paidStep(order, now);
  return { stage: order.stage, due: order.due ?? (order.stage === 'UnPaid' ? now + payWindow : undefined) };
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
      return { stage: 'UnPaid', due: now + payWindow, units };
    case 'UnPaid':
      return { stage: 'Cancelled', due: undefined, units };
    case 'Issuing':
      return { stage: 'Issued', due: undefined, units };
    case 'Issued':
      return { stage, due: undefined, units: units.map(settled) };
    default:
      return { stage, due: undefined, units };
  }
}

function settled(unit: OrderUnit): OrderUnit {
  if (unit.state === 'ReturnApply') return { ...unit, state: 'Returned' };
  if (unit.state === 'ChangeApply' && !unit.changeId) return { ...unit, state: 'Changed' };
  return unit;
}

export const isWaiting = ({ units }: Pick<OrderState, 'units'>): boolean =>
  units.some(unit => unit.state === 'ReturnApply' || unit.state === 'ChangeApply');

export const canBePaid = ({ stage }: Pick<OrderState, 'stage'>): boolean => stage === 'UnPaid';
export const canBeCancelled = canBePaid;
/** Returned or changed; whether a fare allows it is for the product to say. */
export const canUnitBeGivenBack = (order: OrderState, unit: OrderUnit): boolean =>
  order.stage === 'Issued' && !isWaiting(order) && unit.state === 'Booked';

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
  if (!isTravelOver && units.some(({ state }) => state !== 'Returned' && state !== 'Changed')) {
    found.push('ToTravel');
  }
  if (isWaiting(order)) found.push('Processing');
  if (units.some(unit => unit.state === 'Returned')) found.push('RefundOrCancel');
  return found;
}

/** Where the dictionaries of the products part; the first column is for flights and trains. */
const stageCodes: Record<Exclude<Stage, 'Issued'>, [ticket: string, hotel: string, common: string]> = {
  Booking: ['Submitted', 'Submitted', 'Submitted'],
  Occupying: ['Occupying', 'Submitted', 'Submitted'],
  Verifying: ['Submitted', 'Submitted', 'Submitted'],
  UnPaid: ['Submited', 'Submitted', 'Submitted'],
  InApproval: ['WaitTicket', 'WaitConfirm', 'Processing'],
  Issuing: ['Ticketing', 'WaitConfirm', 'Processing'],
  Failed: ['TicketFailed', 'TicketFailed', 'Cancelled'],
  Cancelled: ['Cancelled', 'Cancelled', 'Cancelled'],
};

/** The status as the dictionary of the product codes it. */
export function codeOf({ bizType, stage, units }: OrderState): string {
  const isHotel = bizType === 'Hotel' || bizType === 'IntHotel';
  const isCommon = bizType === 'CommonOrder';
  if (stage !== 'Issued') {
    if (bizType === 'Train' && stage === 'UnPaid') return 'Occupied';
    return stageCodes[stage][isCommon ? 2 : isHotel ? 1 : 0];
  }
  const waiting = units.find(unit => unit.state === 'ReturnApply' || unit.state === 'ChangeApply');
  if (waiting) return waiting.state;
  const states = new Set(units.map(unit => unit.state));
  if (states.size > 1) return isHotel ? 'PartialReturned' : 'Multiple';
  const [state = 'Booked'] = states;
  return state === 'Booked' ? (isCommon ? 'Finished' : 'TicketSuccess') : state;
}

/** The status of one ticket, in the same dictionary. */
export const unitCodeOf = (order: OrderState, unit: OrderUnit): string => codeOf({ ...order, units: [unit] });
