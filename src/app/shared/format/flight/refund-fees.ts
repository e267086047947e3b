import { sumOfYuan } from '../money';

/** The refund fees of a ticket and the amount that is refunded, in yuan. */
export interface FeeReturnInfo {
  ticketFee: number;
  customerReservedAmount: number;
  addPrice: number;
  tax: number;
  returnTicketFee: number;
  serviceFee: number;
  flightMissedFee: number;
  totalAmount: number;
}

export interface RefundTicket {
  feeReturnInfo?: Partial<FeeReturnInfo> | null;
}

export interface RefundItem {
  readonly passengerIds?: readonly (string | number)[] | null;
}

export interface RefundOrder<Ticket> {
  readonly passengers?:
    readonly { readonly passengerId: string | number; readonly tickets?: readonly Ticket[] | null }[] | null;
}

/**
 * Returns the refund fees of one passenger, the first in `item`: the sum for all tickets of this passenger.
 * The other fields of the result are those of the first ticket.
 */
export function sumRefundFees<Ticket extends RefundTicket>(
  item: RefundItem | null | undefined,
  order: RefundOrder<Ticket> | null | undefined,
): (Ticket & { feeReturnInfo: FeeReturnInfo }) | undefined {
  const id = item?.passengerIds?.[0];
  const tickets = order?.passengers?.find(passenger => passenger.passengerId === id)?.tickets;
  if (!tickets?.length) return undefined;
  const sum = (...fees: (keyof FeeReturnInfo)[]) =>
    sumOfYuan(...tickets.flatMap(ticket => fees.map(fee => ticket.feeReturnInfo?.[fee])));
  return {
    ...tickets[0],
    feeReturnInfo: {
      ticketFee: sum('ticketFee', 'customerReservedAmount', 'addPrice', 'tax'),
      customerReservedAmount: 0,
      addPrice: 0,
      tax: 0,
      returnTicketFee: sum('returnTicketFee', 'flightMissedFee'),
      serviceFee: sum('serviceFee'),
      flightMissedFee: 0,
      totalAmount: sum('totalAmount'),
    },
  };
}
