import { DefaultTrainRule } from '@app/core/constants';
import type { TrainOrder } from '../../order-records';
import { allowedActionsOf, standstillOf } from './allowed-actions';

const unpaid = { canBePaid: true, canBeCanceled: true };
const issued = { canBeReturned: true, canBeChanged: true };

it.each([
  [unpaid, 30, 60, 'canBeCanceled canBePaid'],
  [unpaid, 30, 0, 'canBeCanceled'],
  [unpaid, 29, 60, ''],
  [{ canBeCanceled: true }, 30, 60, ''],
  [issued, 30, 0, 'canBeReturned canBeChanged'],
  [issued, 29, 0, ''],
  [undefined, 300, 60, ''],
])('for %o, %i minutes before departure and %i s to pay: %s', (operation, minutes, seconds, names) => {
  const order = { passengers: [{ passengerName: '甲' }, { passengerName: '乙', operation }] } as TrainOrder;
  const flags = allowedActionsOf(order, DefaultTrainRule, minutes, seconds);
  expect(
    Object.entries(flags)
      .filter(([, isSet]) => isSet)
      .map(([name]) => name)
      .join(' '),
  ).toBe(names);
});

const late = '距发车不足30分钟，请到车站窗口或12306办理';
const returned = { reasonForCannotReturn: '该车票已退改，或正在处理中' };
const onPaper = { reasonForCannotReturn: '已换取纸质车票' };
it.each<[string, Partial<TrainOrder>, object, number, string]>([
  ['can be given back', { paymentStatus: 'Paid' }, issued, 30, ''],
  ['leaves soon', { paymentStatus: 'Paid' }, issued, 29, late],
  [
    'leaves soon, with one ticket less',
    { paymentStatus: 'PartialRefund', passengers: [{ passengerName: '乙', operation: returned }] },
    issued,
    1,
    late,
  ],
  ['was collected', { paymentStatus: 'PreBilled', ticketNo: 'E1' }, onPaper, 3000, '已换取纸质车票'],
  ['is not issued yet', { paymentStatus: 'Paid' }, onPaper, 3000, ''],
  ['has left', { paymentStatus: 'Paid', ticketNo: 'E1' }, onPaper, -1, ''],
  ['is with customer service', { paymentStatus: 'Paid', ticketNo: 'E1', manualOrder: true }, onPaper, 9, ''],
  ['waits for its payment', { paymentStatus: 'UnPaid' }, unpaid, 30, ''],
  ['waits for its payment too late', { paymentStatus: 'UnPaid' }, { ...unpaid, ...onPaper }, 29, late],
  ['was cancelled', { paymentStatus: 'UnPaid' }, onPaper, 29, ''],
  ['was given back', { paymentStatus: 'Paid', orderFlag: 'Return' }, returned, 29, ''],
])('why the user can do nothing with an order that %s', (_, more, operation, minutes, text) => {
  const passengers = [...(more.passengers ?? []), { passengerName: '甲', operation }];
  const order = { ...more, passengers } as TrainOrder;
  expect(standstillOf(order, DefaultTrainRule, minutes)).toBe(text);
});
