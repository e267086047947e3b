import { PaymentStatus } from '@app/core/constants';
import { isKnownStatus, orderStateOf } from '@app/core/constants/order-states';
import type { TrainOrder } from '../order-records';

/** Whether the gateway allows the payment now. */
export const canBePaid = ({ passengers = [] }: Partial<TrainOrder>): boolean =>
  passengers.some(({ operation }) => operation?.canBePaid);

function isUnpaid(order: TrainOrder): boolean {
  if (canBePaid(order)) return true;
  const { status, paymentStatus } = order;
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
