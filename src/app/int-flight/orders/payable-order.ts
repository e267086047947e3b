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
  // The gateway sends no payment status for flights abroad. The state of the order shows whether it is paid.
  ...(isOrderInPhase('IntFlight', baseInfo.status, 'booked') && { paymentStatus: PaymentStatus.Paid }),
});
