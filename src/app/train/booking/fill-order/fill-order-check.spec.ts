import type { TrainPassenger } from '../../booking-records';
import { fillOrderErrors, missingPeople } from './fill-order-check';

const complete: TrainPassenger = {
  id: '7',
  employeeId: '7',
  wasEmployee: true,
  passengerType: 'Adult',
  errorMsg: '',
  inValidDocMsg: '',
};

it.each<[string, Partial<TrainPassenger>[], string[]]>([
  ['no passengers', [], ['请先选择乘客']],
  ['complete passengers', [{}, {}], []],
  ['a passenger without a mobile number', [{}, { errorMsg: '林远: 手机号' }], ['请完善乘客信息']],
  [
    'a passenger without the name for the document',
    [{ inValidDocMsg: '没有中文名' }, {}],
    ['请完善乘客信息'],
  ],
  ['a teenager', [{}, { passengerType: 'Teenager' }], ['只支持成人订票']],
])('an order with %s has the errors %3$j', (_name, passengers, expected) => {
  const missing = missingPeople(passengers.map(change => ({ ...complete, ...change })));
  expect(fillOrderErrors.textsOf(missing)).toEqual(expected);
});
