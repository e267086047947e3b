/*
 * Checks that the traces are reversed and that the newest step of each run of equal states is
 * flagged.
 */
import { groupByState } from './delivery-traces';

it('names each state once, and shows the newest trace first', () => {
  const steps = groupByState([
    { traceState: 'InTransport', traceTime: '08:00' },
    { traceState: 'InTransport', traceTime: '12:00' },
    { traceState: 'InDelivery', traceTime: '15:00' },
  ]);
  expect(steps.map(step => [step.traceTime, step.isLastByState])).toEqual([
    ['15:00', true],
    ['12:00', true],
    ['08:00', false],
  ]);
  // A lone trace without a state is flagged too.
  expect(groupByState([{}])).toEqual([{ isLastByState: true }]);
});
