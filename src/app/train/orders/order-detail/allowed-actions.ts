import type { TrainOrder, TrainPassengerOperation } from '../../order-records';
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
