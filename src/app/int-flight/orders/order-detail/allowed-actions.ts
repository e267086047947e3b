import { timestampOf } from '@app/shared/format/dates/timestamp-of';
import type { IntFlightOrderDetail } from '../../order-records';

const timeToPay = 1800;

/** Whole seconds; 0 once the time is up, and for an order that can't be paid. `now` is the server's. */
export function secondsToPay(
  { canPayment, bookingInfo }: Pick<IntFlightOrderDetail, 'canPayment' | 'bookingInfo'>,
  now: number,
): number {
  if (!canPayment || !bookingInfo) return 0;
  return Math.max(0, timeToPay - Math.floor((now - timestampOf(bookingInfo.createTime)) / 1000)) || 0;
}

/** What may be done with an order now. */
export function allowedActionsOf(order: IntFlightOrderDetail, waitTime: number) {
  // An order that doesn't tell its age stays open: the gateway knows.
  const hasAge = !Number.isNaN(timestampOf(order.bookingInfo?.createTime));
  const isTimeUp = order.canPayment && hasAge && !waitTime;
  return {
    canPay: order.canPayment && !isTimeUp,
    canCancel: order.canCancelApply && !isTimeUp,
    canReturn: order.passengers.some(({ canReturnApply }) => canReturnApply),
    canChange: order.passengers.some(({ canChangeApply }) => canChangeApply),
  };
}
