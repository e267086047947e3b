import { OrderFlag, PaymentStatus } from '@app/core/constants';
import { isSettled } from '@app/payment/pay-result';
import type { TrainOrder, TrainPassengerOperation } from '../../order-records';
import type { TrainRuleInfo } from '../../search-records';

export interface TrainOrderFlags {
  canBeCanceled: boolean;
  canBePaid: boolean;
  canBeReturned: boolean;
  canBeChanged: boolean;
}

type Rules = Pick<TrainRuleInfo, 'endorseRule' | 'paymentRule' | 'refundRule'>;

/** The actions that an order allows now. An order that wasn't paid in time can still be cancelled. */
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

const isBought = (order: Pick<TrainOrder, 'paymentStatus'>): boolean =>
  isSettled(order) || order.paymentStatus === PaymentStatus.PartialRefund;

/** Why the order can be neither paid nor refunded before departure; empty if there is nothing to explain. */
export function standstillOf(order: TrainOrder, rules: Rules, minutesToDeparture: number): string {
  // Orders managed by customer service show a notice of their own, and refunds can't be refunded.
  if (minutesToDeparture <= 0 || order.manualOrder || order.orderFlag === OrderFlag.return) return '';
  const operations = (order.passengers ?? []).map(({ operation }) => operation);
  const lateBy = (deadline: number): string =>
    minutesToDeparture < deadline ? `距发车不足${deadline}分钟，请到车站窗口或12306办理` : '';
  if (operations.some(operation => operation?.canBePaid)) return lateBy(rules.paymentRule.limitTime);
  const late = lateBy(rules.refundRule.deadline);
  // Before a ticket is issued, the order's status explains enough.
  if (!isBought(order) || !(late || order.ticketNo)) return '';
  // A ticket that was refunded has a reason too, but it doesn't apply to the other tickets.
  if (operations.some(operation => operation?.canBeReturned)) return late;
  return operations.find(operation => operation?.reasonForCannotReturn)?.reasonForCannotReturn || late;
}
