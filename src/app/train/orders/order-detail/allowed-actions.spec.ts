import { DefaultTrainRule } from '@app/core/constants';
import type { TrainOrder } from '../../order-records';
import { allowedActionsOf, blockedReasonOf } from './allowed-actions';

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

const late = '距发车不足30分钟，退票请到车站窗口或12306办理';
const returned = { reasonForCannotReturn: '该车票已退改，或正在处理中' };
const onPaper = { reasonForCannotReturn: '已换取纸质车票' };
it.each<[string, Partial<TrainOrder>, object, number, string]>([
  ['shows no hint 30 minutes before the departure', { paymentStatus: 'Paid' }, issued, 30, ''],
  [
    'refers to the station for a refund 29 minutes before the departure',
    { paymentStatus: 'Paid' },
    issued,
    29,
    late,
  ],
  [
    'refers to the station for a refund, also if another ticket was refunded before',
    { paymentStatus: 'PartialRefund', passengers: [{ passengerName: '乙', operation: returned }] },
    issued,
    1,
    late,
  ],
  ...['ReturnApply', 'Returned', 'ChangeApply', 'Changed'].map(
    (status): [string, Partial<TrainOrder>, object, number, string] => [
      `shows no hint 29 minutes before the departure if the ticket has the status ${status}`,
      { paymentStatus: 'Paid', status: status as TrainOrder['status'] },
      {},
      29,
      '',
    ],
  ),
  [
    'refers to the station for the refund of one ticket if the other one was changed',
    { paymentStatus: 'Paid', passengers: [{ passengerName: '乙', status: 'Changed' }] },
    {},
    29,
    late,
  ],
  [
    'shows that the ticket has been printed',
    { paymentStatus: 'PreBilled', ticketNo: 'E1' },
    onPaper,
    3000,
    '已换取纸质车票',
  ],
  ['shows no hint while no ticket is issued', { paymentStatus: 'Paid' }, onPaper, 3000, ''],
  ['shows no hint after the departure', { paymentStatus: 'Paid', ticketNo: 'E1' }, onPaper, -1, ''],
  [
    'shows no hint if customer service handles the order',
    { paymentStatus: 'Paid', ticketNo: 'E1', manualOrder: true },
    onPaper,
    9,
    '',
  ],
  ['shows no hint while the order waits for its payment', { paymentStatus: 'UnPaid' }, unpaid, 30, ''],
  [
    'refers to the station for an unpaid order 29 minutes before the departure',
    { paymentStatus: 'UnPaid' },
    { ...unpaid, ...onPaper },
    29,
    '距发车不足30分钟，本订单已不能支付，请到车站窗口或12306购票',
  ],
  [
    'refers to the station for an unpaid ticket change 29 minutes before the departure',
    { paymentStatus: 'UnPaid', orderFlag: 'Change' },
    unpaid,
    29,
    '距发车不足30分钟，本次改签已不能支付，请到车站窗口或12306改签',
  ],
  ['shows no hint for a cancelled order', { paymentStatus: 'UnPaid' }, onPaper, 29, ''],
  ['shows no hint for a refunded order', { paymentStatus: 'Paid', orderFlag: 'Return' }, returned, 29, ''],
])('the train order page %s', (_, more, operation, minutes, text) => {
  const passengers = [...(more.passengers ?? []), { passengerName: '甲', operation }];
  const order = { ...more, passengers } as TrainOrder;
  expect(blockedReasonOf(order, DefaultTrainRule, minutes)).toBe(text);
});
