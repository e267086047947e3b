import { PaymentStatus } from '@app/core/constants';
import type { TrainOrder } from '../order-records';

/**
 * Returns the order with the `paymentStatus` "unpaid" if it can still be paid. Before the payment, the
 * gateway may send any value in this field, even "paid".
 */
export const withKnownPayment = (order: TrainOrder): TrainOrder =>
  order.passengers?.some(({ operation }) => operation?.canBePaid)
    ? { ...order, paymentStatus: PaymentStatus.UnPaid }
    : order;
