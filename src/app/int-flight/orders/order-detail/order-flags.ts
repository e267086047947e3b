import type { IntFlightOrderDetail } from '../../order-records';

const timeToPay = 1800;

/** Whole seconds; 0 once the time is up, and for an order that can't be paid. `now` is the server's. */
export function secondsToPay(
  { canPayment, bookingInfo }: Pick<IntFlightOrderDetail, 'canPayment' | 'bookingInfo'>,
  now: number,
): number {
  if (!canPayment || !bookingInfo) return 0;
  // The text has Chinese time, and travellers are anywhere.
  const created = Date.parse(`${bookingInfo.createTime.replace(' ', 'T')}+08:00`);
  return Math.max(0, timeToPay - Math.floor((now - created) / 1000)) || 0;
}

/** What may be done with an order now. */
export function orderFlags(order: IntFlightOrderDetail, waitTime: number) {
  const isTimeUp = order.canPayment && !!order.bookingInfo && !waitTime;
  return {
    canPay: order.canPayment && !isTimeUp,
    canCancel: order.canCancelApply && !isTimeUp,
    canReturn: order.passengers.some(({ canReturnApply }) => canReturnApply),
    canChange: order.passengers.some(({ canChangeApply }) => canChangeApply),
  };
}
