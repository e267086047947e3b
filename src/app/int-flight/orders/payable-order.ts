import { PaymentStatus } from '@app/core/constants';
import { isOrderInPhase } from '@app/core/constants/order-states';
import type { PayableOrder } from '@app/payment/order-payment';
import type { IntFlightOrderDetail } from '../order-records';

export const payableOf = ({ baseInfo, feeInfo, canPayment }: IntFlightOrderDetail): PayableOrder => ({
  payMode: baseInfo.payMode,
  paymentAmount: feeInfo?.totalAmount,
  canBePaid: canPayment,
  // Set `paymentStatus` for orders that are paid: the gateway doesn't send it for flights abroad. An order
  // gets into the phase "booked" only after its payment.
  ...(isOrderInPhase('IntFlight', baseInfo.status, 'booked') && { paymentStatus: PaymentStatus.Paid }),
});
