/*
 * Checks when an opened order makes the list of orders load again, and whether that happens
 * silently. `orderLoaded` compares the order with the rows on show, while `refresh` notifies every
 * subscriber.
 */
import { isLoadingSilently } from '../http/load-silently';
import { RefreshService } from './refresh.service';

// The last value tells whether the list has finished loading. Two different unknown statuses,
// "已提交" and "已出票", do not count as a change, but a known one against an unknown one does.
it.each([
  ['another status than the list', 1, { id: '7', status: 'WaitTicket' }, true],
  ['the same status as the list', 0, { id: '7', status: 'Submitted' }, true],
  ['a status that the app does not know', 1, { id: '7', status: '已出票' }, true],
  ['a known status, and the list an unknown one', 1, { id: '9', status: 'WaitTicket' }, true],
  ['another unknown status than the list', 0, { id: '9', status: '已出票' }, true],
  ['another status while the list is loading anyway', 0, { id: '7', status: 'WaitTicket' }, false],
  ['an order that is not in the list', 0, { id: '8', status: 'WaitTicket' }, true],
])('if an order page shows %s, the list of orders loads again %i times', (_, count, order, isComplete) => {
  const service = new RefreshService();
  const refreshed = vi.fn();
  const rows = [
    { id: 7 as unknown as string, status: 'Submitted' },
    { id: '9', status: '已提交' },
  ];
  service.getRefresh({ rows: () => rows, complete: () => isComplete }).subscribe(refreshed);
  service.orderLoaded(order);
  expect(refreshed).toHaveBeenCalledTimes(count);
});

it('after a payment, the list loads silently: its errors must not cover the payment result', () => {
  const service = new RefreshService();
  const silent: boolean[] = [];
  service
    .getRefresh({ rows: () => [], complete: () => true })
    .subscribe(() => silent.push(isLoadingSilently()));
  // Subscribed without a list, so the same `refresh` reaches it as a normal load.
  service.getRefresh().subscribe(() => silent.push(isLoadingSilently()));
  service.refresh();
  expect(silent).toEqual([true, false]);
});
