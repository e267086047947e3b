import type { PaymentState } from '@app/payment/pay-result';
import type { FlightOrderDetail } from './order-records';

/** The fields of an order that show whether it is paid. */
export const paymentStateOf = ({
  paymentStatus,
  flightOrderOperation,
}: Pick<FlightOrderDetail, 'paymentStatus'> &
  Partial<Pick<FlightOrderDetail, 'flightOrderOperation'>>): PaymentState => ({
  paymentStatus,
  canBePaid: flightOrderOperation?.canBePaid,
});
