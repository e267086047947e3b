import type { UnpaidCount } from '@app/mine/user-order-records';

export interface UnpaidSummary {
  /** Product of the unpaid orders; empty if they belong to several products. */
  bizType: UnpaidCount['bizType'] | '';
  count: number;
}

export function unpaidSummary(items: readonly UnpaidCount[]): UnpaidSummary | undefined {
  const waiting = items.filter(item => Number(item.count) > 0);
  if (!waiting.length) return undefined;
  const count = waiting.reduce((sum, item) => sum + Number(item.count), 0);
  return { bizType: waiting.length === 1 ? waiting[0].bizType : '', count };
}
