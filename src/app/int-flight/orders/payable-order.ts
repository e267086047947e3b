import { awaitedApproval } from '@app/approval/waiting-for';
import { PaymentStatus } from '@app/core/constants';
import type { PayableOrder } from '@app/payment/order-payment';
import type { IntFlightOrderDetail } from '../order-records';

/** From the payment on an order is in one of these: it doesn't say by itself whether it is paid. */
const paidStates: readonly string[] = ['WaitTicket', 'Ticketing', 'TicketSuccess'];

/** Before the payment; the dictionary has both. */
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
