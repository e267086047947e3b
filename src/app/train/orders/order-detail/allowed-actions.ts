import { awaitedApproval, awaitedAuthorization } from '@app/approval/waiting-for';
import { isOrderInPhase } from '@app/core/constants/order-states';
import { isSettled } from '@app/payment/pay-result';
import type { TrainOrder, TrainPassengerOperation } from '../../order-records';
import type { TrainRuleInfo } from '../../search-records';
import { canBePaid } from '../known-payment';

export interface TrainOrderFlags {
  canBeCanceled: boolean;
  canBePaid: boolean;
  canBeReturned: boolean;
  canBeChanged: boolean;
}

type Rules = Pick<TrainRuleInfo, 'endorseRule' | 'paymentRule' | 'refundRule'>;

/** The actions that a train order allows now. If its time to pay is up, it can still be cancelled. */
export function allowedActionsOf(
  { passengers = [] }: TrainOrder,
  rules: Rules,
  minutesToDeparture: number,
  waitTime: number,
): TrainOrderFlags {
  const allows = (name: keyof TrainPassengerOperation, deadline: number): boolean =>
    minutesToDeparture >= deadline && passengers.some(({ operation }) => operation?.[name]);
  const isPayable = allows('canBePaid', rules.paymentRule.limitTime);
  return {
    canBeCanceled: isPayable && passengers.some(({ operation }) => operation?.canBeCanceled),
    canBePaid: isPayable && waitTime > 0,
    canBeReturned: allows('canBeReturned', rules.refundRule.deadline),
    canBeChanged: allows('canBeChanged', rules.endorseRule.endorseDeadline),
  };
}

/**
 * Message about the authorisation, the approval or the tickets that the order waits for. Empty if it waits for none, or
 * if the gateway allows the payment now, even if the time to pay has just ended.
 */
export function awaitedOf(order: Partial<TrainOrder>): string {
  if (canBePaid(order)) return '';
  const { passengers = [], status, paymentStatus } = order;
  const authorization = awaitedAuthorization(passengers.map(({ overrunInfo }) => overrunInfo));
  if (authorization || !isOrderInPhase('Train', status, 'unpaid')) return authorization;
  // Right after the payment, the order still has the status 待支付.
  if (isSettled({ paymentStatus })) return '已支付，等待出票';
  return awaitedApproval(passengers.map(({ approvalInfo }) => approvalInfo ?? {}));
}
