import { awaitedApproval } from '@app/approval/waiting-for';
import { PaymentStatus } from '@app/core/constants';
import { isOrderInPhase } from '@app/core/constants/order-states';
import type { PayableOrder } from '@app/payment/order-payment';
import type { IntFlightOrderDetail } from '../order-records';

export const payableOf = ({
  baseInfo,
  feeInfo,
  canPayment,
  passengers,
}: IntFlightOrderDetail): PayableOrder => ({
  payMode: baseInfo.payMode,
  paymentAmount: feeInfo.totalAmount,
  canBePaid: canPayment,
  canBePaidSoon:
    !canPayment &&
    isOrderInPhase('IntFlight', baseInfo.status, 'new', 'unpaid') &&
    !awaitedApproval(passengers),
  // Set `paymentStatus` for orders that are paid: the gateway doesn't send it for flights abroad. An order
  // gets into the phase "booked" only after its payment.
  ...(isOrderInPhase('IntFlight', baseInfo.status, 'booked') && { paymentStatus: PaymentStatus.Paid }),
});
