import { awaitedApproval } from '@app/approval/waiting-for';
import { PaymentStatus } from '@app/core/constants';
import type { PayableOrder } from '@app/payment/order-payment';
import type { IntFlightOrderDetail } from '../order-records';

/** Order states that mean "paid". Orders for international flights have no payment status. */
const paidStates: readonly string[] = ['WaitTicket', 'Ticketing', 'TicketSuccess'];

/** Order states that mean "not paid yet". The dictionary contains both spellings. */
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
