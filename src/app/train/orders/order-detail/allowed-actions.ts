import { OrderFlag, PaymentStatus } from '@app/core/constants';
import { isOrderInPhase } from '@app/core/constants/order-states';
import { isSettled } from '@app/payment/pay-result';
import type { TrainOrder, TrainOrderPassenger, TrainPassengerOperation } from '../../order-records';
import type { TrainRuleInfo } from '../../search-records';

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

const isBought = (order: Pick<TrainOrder, 'paymentStatus'>): boolean =>
  isSettled(order) || order.paymentStatus === PaymentStatus.PartialRefund;

/**
 * Returns a message for the user with the reason why the order can't be paid or refunded now. Returns "" if
 * no message is needed.
 */
export function blockedReasonOf(order: TrainOrder, rules: Rules, minutesToDeparture: number): string {
  // If the train has left or the order is already refunded, the user needs no reason why payment and refund
  // are blocked. For orders that customer service manages, the page shows another notice.
  if (minutesToDeparture <= 0 || order.manualOrder || order.orderFlag === OrderFlag.return) return '';
  const operations = (order.passengers ?? []).map(({ operation }) => operation);
  const lateBy = (deadline: number, advice: string): string =>
    minutesToDeparture < deadline ? `距发车不足${deadline}分钟，${advice}` : '';
  if (operations.some(operation => operation?.canBePaid)) {
    const advice =
      order.orderFlag === OrderFlag.change
        ? '本次改签已不能支付，请到车站窗口或12306改签'
        : '本订单已不能支付，请到车站窗口或12306购票';
    return lateBy(rules.paymentRule.limitTime, advice);
  }
  // A ticket that was refunded or changed, or that is about to be, needs no advice for its refund.
  const isHeld = ({ status = order.status }: TrainOrderPassenger): boolean =>
    !isOrderInPhase('Train', status, 'leaving', 'over');
  const late = order.passengers?.some(isHeld)
    ? lateBy(rules.refundRule.deadline, '退票请到车站窗口或12306办理')
    : '';
  // From here on, the message explains why a refund isn't possible. An order that was never paid has nothing
  // to refund, so it gets no message. A paid order that still waits for its ticket gets one only if the train
  // leaves too soon for a refund.
  if (!isBought(order) || !(late || order.ticketNo)) return '';
  // If one ticket can still be refunded, ignore `reasonForCannotReturn` of the others: tickets that were
  // refunded before have one, too.
  if (operations.some(operation => operation?.canBeReturned)) return late;
  return operations.find(operation => operation?.reasonForCannotReturn)?.reasonForCannotReturn || late;
}
