import { awaitedApproval } from '@app/approval/waiting-for';
import { PaymentStatus } from '@app/core/constants';
import type { PayableOrder } from '@app/payment/order-payment';
import type { IntFlightOrderDetail } from '../order-records';

/** States of a paid order. International orders have no payment status of their own. */
const paidStates: readonly string[] = ['WaitTicket', 'Ticketing', 'TicketSuccess'];

/** States before the payment. The dictionary contains both spellings. */
const newStates: readonly string[] = ['Submited', 'Submitted'];

export const payableOf = ({
  baseInfo,
  feeInfo,
  canPayment,
  passengers,
}: IntFlightOrderDetail): PayableOrder => ({
  payMode: baseInfo.payMode,
  paymentAmount: feeInfo.totalAmount,
  canBePaid: canPayment,
  canBePaidSoon: !canPayment && newStates.includes(baseInfo.status) && !awaitedApproval(passengers),
  ...(paidStates.includes(baseInfo.status) && { paymentStatus: PaymentStatus.Paid }),
});
