import { awaitedApproval } from '@app/approval/waiting-for';
import { isOrderInPhase } from '@app/core/constants/order-states';
import { timestampOf } from '@app/shared/format/dates/timestamp-of';
import type { IntFlightOrderDetail } from '../../order-records';

const timeToPay = 1800;

/**
 * The text "出差申请待审批" if the order waits for the travel approval of a passenger. Empty if the user can pay it now,
 * or if it has failed or is over.
 */
export const approvalOf = ({
  baseInfo,
  canPayment,
  passengers,
}: Pick<IntFlightOrderDetail, 'baseInfo' | 'canPayment' | 'passengers'>): string =>
  canPayment || isOrderInPhase('IntFlight', baseInfo.status, 'failed', 'over')
    ? ''
    : awaitedApproval(passengers);

/** Seconds left to pay the order; 0 if the time is up or it can't be paid. `now` is the server's time. */
export function secondsToPay(
  { canPayment, bookingInfo }: Pick<IntFlightOrderDetail, 'canPayment' | 'bookingInfo'>,
  now: number,
): number {
  if (!canPayment || !bookingInfo) return 0;
  return Math.max(0, timeToPay - Math.floor((now - timestampOf(bookingInfo.createTime)) / 1000)) || 0;
}

/**
 * Returns what the user can do with the order now: pay, cancel, refund or change it. `waitTime` is the number
 * of seconds left to pay. At 0, an unpaid order can be neither paid nor cancelled.
 */
export function allowedActionsOf(order: IntFlightOrderDetail, waitTime: number) {
  // Without a creation time, `waitTime` is 0 from the start, although there may be time left. Only the
  // gateway's flags `canPayment` and `canCancelApply` count then.
  const hasAge = !Number.isNaN(timestampOf(order.bookingInfo?.createTime));
  const isTimeUp = order.canPayment && hasAge && !waitTime;
  return {
    canPay: order.canPayment && !isTimeUp,
    canCancel: order.canCancelApply && !isTimeUp,
    canReturn: order.passengers.some(({ canReturnApply }) => canReturnApply),
    canChange: order.passengers.some(({ canChangeApply }) => canChangeApply),
  };
}
