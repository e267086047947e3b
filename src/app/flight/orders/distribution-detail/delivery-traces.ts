import type { ExpressStatus } from '@app/core/constants';
import type { DistributionTrace } from '../../shared/order-records';

export const trackStateIcon: Readonly<Partial<Record<ExpressStatus, string>>> = {
  InTransport: 'assets/icon/trace/transport.svg',
  InDelivery: 'assets/icon/trace/delivery.svg',
  Received: 'assets/icon/trace/received.svg',
  Collected: 'assets/icon/trace/collected.svg',
  UnCollected: 'assets/icon/trace/collected.svg',
};

export interface TraceStep extends DistributionTrace {
  isLastByState: boolean;
}

/**
 * Returns the steps of a delivery, the latest first. If several steps in a row have the same state, such as
 * "InTransport", `isLastByState` marks the latest of them.
 */
export const groupByState = (traces: readonly DistributionTrace[]): TraceStep[] =>
  [...traces].reverse().map((trace, index, all) => ({
    ...trace,
    isLastByState: trace.traceState !== all[index - 1]?.traceState || index === 0,
  }));
