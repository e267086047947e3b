import { isLoadingSilently } from '../http/load-silently';
import { RefreshService } from './refresh.service';

it.each([
  ['another status than the list', { id: '7', status: 'WaitTicket' }, true, 1],
  ['the same status as the list', { id: '7', status: 'Submitted' }, true, 0],
  ['a status that the app does not know', { id: '7', status: '已出票' }, true, 1],
  ['a known status, and the list an unknown one', { id: '9', status: 'WaitTicket' }, true, 1],
  ['another unknown status than the list', { id: '9', status: '已出票' }, true, 0],
  ['another status while the list is loading anyway', { id: '7', status: 'WaitTicket' }, false, 0],
  ['an order that is not in the list', { id: '8', status: 'WaitTicket' }, true, 0],
])('a list of orders loads again if an order page shows %s', (_name, order, isComplete, count) => {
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
  service.getRefresh().subscribe(() => silent.push(isLoadingSilently()));
  service.refresh();
  expect(silent).toEqual([true, false]);
});
