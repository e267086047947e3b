import { PaymentStatus } from '@app/core/constants';
import { isOrderInPhase } from '@app/core/constants/order-states';
import type { TrainOrder } from '../order-records';

function isUnpaid({ status, paymentStatus, passengers = [] }: TrainOrder): boolean {
  if (passengers.some(({ operation }) => operation?.canBePaid)) return true;
  // These orders have no tickets. If they counted as paid, the user would rely on the trip.
  if (isOrderInPhase('Train', status, 'failed') || status === 'CancelApply' || status === 'Cancelled') {
    return true;
  }
  // Right after a payment, the order is "Paid" although its status may still be that of an unpaid order.
  return isOrderInPhase('Train', status, 'new', 'unpaid') && paymentStatus !== PaymentStatus.Paid;
}

/**
 * Returns the order with the `paymentStatus` "unpaid" if it isn't paid. Before the payment, the gateway may
 * send another value in this field, such as "Billed".
 */
export const withKnownPayment = (order: TrainOrder): TrainOrder =>
  isUnpaid(order) ? { ...order, paymentStatus: PaymentStatus.UnPaid } : order;
