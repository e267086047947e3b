import type { OrderProductType } from './kinds';

/**
 * - "new": placed, but perhaps not ready to be paid yet
 * - "unpaid": waits for its payment; highlighted in lists
 * - "booked": paid
 * - "afterSales": a refund, change or cancellation is under way
 * - "failed": nothing was booked
 * - "over": cancelled, returned or changed; greyed out in lists
 */
type OrderPhase = 'new' | 'unpaid' | 'booked' | 'afterSales' | 'failed' | 'over';

interface OrderState {
  /**
   * The meaning of the status for the user, such as "unpaid" or "over". Several statuses can have the same
   * phase. Absent if no phase fits, for example because only some of the order's tickets are refunded.
   */
  phase?: OrderPhase;
  /** Only for flights and domestic hotels: some tickets or nights of the order may still be refundable. */
  canBeReturned?: true;
  /** Only for flights: the order may have tickets to change. */
  canBeChanged?: true;
  /**
   * Only for trains: the order gets no tickets, so it counts as unpaid, whatever its `paymentStatus` is. The
   * phase "failed" implies this.
   */
  hasNoTickets?: true;
}
type OrderStates = Record<string, OrderState>;

// One table per product. The keys are the status codes of the gateway's dictionary. `canBeReturned` and
// `canBeChanged` only mean that an order with this status may have tickets or nights to refund or to change.
// Whether a single ticket or night can be refunded or changed depends on the flags that the gateway sends
// with it.

const flight = {
  Submited: { phase: 'unpaid' },
  Submitted: { phase: 'new' },
  WaitTicket: { phase: 'booked' },
  Ticketing: { phase: 'booked' },
  TicketSuccess: { phase: 'booked', canBeReturned: true, canBeChanged: true },
  TicketFailed: { phase: 'failed' },
  Multiple: { canBeReturned: true, canBeChanged: true },
  ChangeApply: { phase: 'afterSales', canBeChanged: true },
  Changed: { phase: 'over' },
  ReturnApply: { phase: 'afterSales', canBeReturned: true },
  PartialReturned: {},
  Returned: { phase: 'over' },
  CancelApply: { phase: 'afterSales' },
  Cancelled: { phase: 'over' },
} satisfies OrderStates;

const hotel = {
  Submitted: { phase: 'unpaid' },
  WaitConfirm: { phase: 'new' },
  TicketSuccess: { phase: 'booked', canBeReturned: true },
  TicketFailed: { phase: 'failed' },
  ReturnApply: { phase: 'afterSales', canBeReturned: true },
  PartialReturned: { canBeReturned: true },
  Returned: { phase: 'over' },
  CancelApply: { phase: 'afterSales' },
  Cancelled: { phase: 'over' },
  Finished: { phase: 'booked' },
} satisfies OrderStates;

const train = {
  Submitted: { phase: 'new' },
  Occupying: { phase: 'new' },
  Occupied: { phase: 'unpaid' },
  OccupyFailed: { phase: 'failed' },
  WaitTicket: { phase: 'booked' },
  Ticketing: { phase: 'booked' },
  TicketSuccess: { phase: 'booked' },
  TicketFailed: { phase: 'failed' },
  Multiple: {},
  ChangeApply: { phase: 'afterSales' },
  Changed: { phase: 'over' },
  ReturnApply: { phase: 'afterSales' },
  PartialReturned: {},
  Returned: { phase: 'over' },
  CancelApply: { phase: 'afterSales', hasNoTickets: true },
  Cancelled: { phase: 'over', hasNoTickets: true },
} satisfies OrderStates;

const common = {
  Submitted: { phase: 'new' },
  Processing: { phase: 'booked' },
  Finished: { phase: 'booked' },
  CancelApply: { phase: 'afterSales' },
  ReturnApply: { phase: 'afterSales' },
  Cancelled: { phase: 'over' },
  Returned: { phase: 'over' },
} satisfies OrderStates;

export type OrderStatus = keyof typeof flight | keyof typeof hotel | keyof typeof train | keyof typeof common;

const tables: Partial<Record<OrderProductType, OrderStates>> = {
  Flight: flight,
  IntFlight: flight,
  Hotel: hotel,
  IntHotel: hotel,
  Train: train,
  CommonOrder: common,
};

/**
 * Returns the phase of an order with this status, and whether the order may have tickets or nights to refund
 * or change. The object is empty if the app doesn't know the status.
 */
export const orderStateOf = (product: OrderProductType, status = ''): OrderState =>
  tables[product]?.[status] ?? {};

/** Whether the status is in the product's table or, without a product, in one of the tables. */
export const isKnownStatus = (status: string, product?: OrderProductType): boolean =>
  (product ? [tables[product] ?? {}] : Object.values(tables)).some(states => Object.hasOwn(states, status));

export function isOrderInPhase(
  product: OrderProductType,
  status: string | undefined,
  ...phases: OrderPhase[]
): boolean {
  const { phase } = orderStateOf(product, status);
  return !!phase && phases.includes(phase);
}

/** The states in which flight orders may have tickets to change or to refund. */
export const flightStatusesWith = (right: 'canBeChanged' | 'canBeReturned'): string[] =>
  Object.keys(flight).filter(status => orderStateOf('Flight', status)[right]);
