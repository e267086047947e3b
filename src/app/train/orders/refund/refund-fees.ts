import { centsOf, sumOfYuan } from '@app/shared/format/money';
import type { TrainOperationFeeInfo } from '../../booking-records';
import type { TrainOrder, TrainOrderInsurance, TrainOrderPassenger } from '../../order-records';

/** Only the first insurance of a ticket is given back, and only while it holds. */
export const purchasedInsurance = ({ insurances }: TrainOrderPassenger): TrainOrderInsurance | undefined =>
  insurances?.[0]?.insuranceStatus === 'Purchased' ? insurances[0] : undefined;

export const ticketPriceOf = (order: TrainOrder): number => Math.abs(Number(order.route?.ticketPrice ?? 0));

/** What the chosen tickets bring back by a quote, which counts for one ticket. */
export function withEstimate(
  quote: TrainOperationFeeInfo,
  order: TrainOrder,
  chosen: readonly TrainOrderPassenger[],
): TrainOperationFeeInfo {
  const price = ticketPriceOf(order);
  // A fee that isn't charged may be absent.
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
