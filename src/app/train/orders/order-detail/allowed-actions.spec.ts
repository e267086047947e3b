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
  ['can be refunded', { paymentStatus: 'Paid' }, issued, 30, ''],
  ['is for a train that leaves in 29 minutes', { paymentStatus: 'Paid' }, issued, 29, late],
  [
    'is for a train that leaves in a minute, and has one ticket refunded',
    { paymentStatus: 'PartialRefund', passengers: [{ passengerName: '乙', operation: returned }] },
    issued,
    1,
    late,
  ],
  ['has a printed ticket', { paymentStatus: 'PreBilled', ticketNo: 'E1' }, onPaper, 3000, '已换取纸质车票'],
  ['has no ticket yet', { paymentStatus: 'Paid' }, onPaper, 3000, ''],
  ['is for a train that has left', { paymentStatus: 'Paid', ticketNo: 'E1' }, onPaper, -1, ''],
  ['customer service handles', { paymentStatus: 'Paid', ticketNo: 'E1', manualOrder: true }, onPaper, 9, ''],
  ['waits for its payment', { paymentStatus: 'UnPaid' }, unpaid, 30, ''],
  [
    'waits for its payment 29 minutes before the departure',
    { paymentStatus: 'UnPaid' },
    { ...unpaid, ...onPaper },
    29,
    late,
  ],
  ['was cancelled', { paymentStatus: 'UnPaid' }, onPaper, 29, ''],
  ['was refunded', { paymentStatus: 'Paid', orderFlag: 'Return' }, returned, 29, ''],
])(
  'the text that explains why the user can do nothing with an order that %s',
  (_, more, operation, minutes, text) => {
    const passengers = [...(more.passengers ?? []), { passengerName: '甲', operation }];
    const order = { ...more, passengers } as TrainOrder;
    expect(standstillOf(order, DefaultTrainRule, minutes)).toBe(text);
  },
);
