import { OrderOperation, PayMode, RefundMode } from '@app/core/constants';
import { sumOfYuan } from '@app/shared/format/money';
import type {
  FlightOperationParams,
  FlightReturnApplyRequest,
  RefundModeInfo,
} from '../../shared/order-records';
import { openTickets } from './selection';

/** Only money that the traveller has paid has a way back to choose. */
export const hasRefundMode = ({ order }: Pick<FlightOperationParams, 'order'>): boolean =>
  order.payMode === PayMode.Personally;

/** The application for a refund. It holds no key without a value: the gateway takes each for a wish. */
export function returnRequest(
  params: FlightOperationParams,
  modes?: RefundModeInfo | null,
): FlightReturnApplyRequest {
  const { order, reason, ticketIds } = params;
  const offered = modes?.refundableModes ?? [];
  const refundMode = offered.includes(RefundMode.RefundByBackTrack)
    ? RefundMode.RefundByBackTrack
    : offered[0];
  return {
    orderId: order.id,
    ...(reason && { returnReason: reason }),
    ticketIds,
    ...(hasRefundMode(params) && {
      ...(refundMode && { refundMode }),
      withdrawFromPreDepositAccount: false,
    }),
  };
}

/** What the chosen tickets cost to give back, in yuan. Where one doesn't name its price, only the rules can tell. */
export function returnFee({
  passengers,
  routeIndexs,
}: Pick<FlightOperationParams, 'passengers' | 'routeIndexs'>): number | undefined {
  const fees = passengers
    .flatMap(passenger => openTickets(passenger, routeIndexs, OrderOperation.returnOrder))
    .map(ticket => ticket.feeInfo.returnTicketFee);
  return fees.every(fee => fee != null) ? sumOfYuan(...fees) : undefined;
}
