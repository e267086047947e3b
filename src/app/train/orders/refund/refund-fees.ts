import { centsOf, sumOfYuan } from '@app/shared/format/money';
import type { TrainOperationFeeInfo } from '../../booking-records';
import type { TrainOrder, TrainOrderInsurance, TrainOrderPassenger } from '../../order-records';

/** The insurance that is refunded together with a ticket: the first one, if it is still valid. */
export const purchasedInsurance = ({ insurances }: TrainOrderPassenger): TrainOrderInsurance | undefined =>
  insurances?.[0]?.insuranceStatus === 'Purchased' ? insurances[0] : undefined;

export const ticketPriceOf = (order: TrainOrder): number => Math.abs(Number(order.route?.ticketPrice ?? 0));

/**
 * Returns the refund fees with the estimated amount that the user gets back for all chosen tickets. The
 * gateway sends the fees (`quote`) for one ticket.
 */
export function withEstimate(
  quote: TrainOperationFeeInfo,
  order: TrainOrder,
  chosen: readonly TrainOrderPassenger[],
): TrainOperationFeeInfo {
  const price = ticketPriceOf(order);
  // The gateway may leave out a fee that isn't charged.
  const { fee = 0, serviceFee = 0 } = quote;
  const perTicket = Math.max(0, sumOfYuan(price, -fee, -serviceFee));
  const insurances = chosen.map(passenger => purchasedInsurance(passenger)?.unitPrice ?? 0);
  return {
    ...quote,
    fee,
    serviceFee,
    insuranceFee: insurances.find(Boolean),
    estimateReturn: sumOfYuan(...chosen.map(() => perTicket), ...insurances),
    moneyDesc: '预计退还金额',
    delta: sumOfYuan(...chosen.map(() => price)),
  };
}

type Quote = Pick<TrainOperationFeeInfo, 'fee' | 'serviceFee'>;

export const isSameFee = (one: Quote, next: Quote): boolean =>
  centsOf(one.fee) === centsOf(next.fee) && centsOf(one.serviceFee) === centsOf(next.serviceFee);
