import { PaymentStatus } from '@app/core/constants';
import type { TrainOrder } from '../order-records';

/**
 * Corrects `paymentStatus` of an unpaid order. The gateway sets it only after the payment; before, it may
 * hold any value, even "paid".
 */
export const withKnownPayment = (order: TrainOrder): TrainOrder =>
  order.passengers?.some(({ operation }) => operation?.canBePaid)
    ? { ...order, paymentStatus: PaymentStatus.UnPaid }
    : order;
