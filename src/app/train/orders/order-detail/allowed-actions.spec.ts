import { DefaultTrainRule } from '@app/core/constants';
import type { TrainOrder } from '../../order-records';
import { allowedActionsOf } from './allowed-actions';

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
