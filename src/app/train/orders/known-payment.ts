import { PaymentStatus } from '@app/core/constants';
import type { TrainOrder } from '../order-records';

/** The gateway fills `paymentStatus` after the payment: before it, the field may hold any status, even a paid one. */
export const withKnownPayment = (order: TrainOrder): TrainOrder =>
  order.passengers?.some(({ operation }) => operation?.canBePaid)
    ? { ...order, paymentStatus: PaymentStatus.UnPaid }
    : order;
