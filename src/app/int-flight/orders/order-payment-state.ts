import { PaymentStatus } from '@app/core/constants';
import type { IntFlightOrderDetail } from '../order-records';

/** From the payment on an order is in one of these. */
const paidStates: readonly string[] = ['WaitTicket', 'Ticketing', 'TicketSuccess'];

/** These orders don't say whether they are paid, which the payment asks of all products. */
export const withPaymentStatus = (
  order: IntFlightOrderDetail,
): IntFlightOrderDetail & { paymentStatus?: string } => ({
  ...order,
  ...(paidStates.includes(order.baseInfo.status) && { paymentStatus: PaymentStatus.Paid }),
});
