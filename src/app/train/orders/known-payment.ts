import { PaymentStatus } from '@app/core/constants';
import { isKnownStatus, orderStateOf } from '@app/core/constants/order-states';
import type { TrainOrder } from '../order-records';

function isUnpaid({ status, paymentStatus, passengers = [] }: TrainOrder): boolean {
  if (passengers.some(({ operation }) => operation?.canBePaid)) return true;
  const { phase, hasNoTickets } = orderStateOf('Train', status);
  // If an order without tickets counted as paid, the user would rely on the trip.
  if (hasNoTickets || phase === 'failed') return true;
  // Right after a payment, the order is "Paid" although its status may still be that of an unpaid order.
  if (paymentStatus === PaymentStatus.Paid) return false;
  return phase === 'new' || phase === 'unpaid' || !isKnownStatus(status ?? '', 'Train');
}

/**
 * Returns the order with the `paymentStatus` "unpaid" if it isn't paid. Before the payment, the gateway may
 * send another value in this field, such as "Billed".
 */
export const withKnownPayment = (order: TrainOrder): TrainOrder =>
  isUnpaid(order) ? { ...order, paymentStatus: PaymentStatus.UnPaid } : order;
