import { PaymentStatus } from '@app/core/constants';
import type { TrainOrder } from '../order-records';

/**
 * Returns the order with the `paymentStatus` "unpaid" if it can still be paid. The gateway sets this field
 * only after the payment. Before that it may contain any value, even "paid".
 */
export const withKnownPayment = (order: TrainOrder): TrainOrder =>
  order.passengers?.some(({ operation }) => operation?.canBePaid)
    ? { ...order, paymentStatus: PaymentStatus.UnPaid }
    : order;
