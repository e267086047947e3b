/*
 * Checks which messages a set of passengers leads to: each row goes through `missingPeople` and
 * then `fillOrderErrors.textsOf`, and the resulting texts must match exactly.
 */
import type { TrainPassenger } from '../../booking-records';
import { fillOrderErrors, missingPeople } from './fill-order-check';

/**
 * An adult with both message fields empty, which leads to no error. Each row overrides only what
 * it tests.
 */
const complete: TrainPassenger = {
  id: '7',
  employeeId: '7',
  wasEmployee: true,
  passengerType: 'Adult',
  errorMsg: '',
  inValidDocMsg: '',
};

it.each<[string, string[], Partial<TrainPassenger>[]]>([
  ['no passengers', ['请先选择乘客'], []],
  ['complete passengers', [], [{}, {}]],
  ['a passenger without a mobile number', ['请完善乘客信息'], [{}, { errorMsg: '林远: 手机号' }]],
  ['a passenger without a Chinese name', ['请完善乘客信息'], [{ inValidDocMsg: '请加上中文名' }, {}]],
  ['a teenager', ['只支持成人订票'], [{}, { passengerType: 'Teenager' }]],
])('an order with %s has the errors %j', (_name, expected, passengers) => {
  const missing = missingPeople(passengers.map(change => ({ ...complete, ...change })));
  expect(fillOrderErrors.textsOf(missing)).toEqual(expected);
});
