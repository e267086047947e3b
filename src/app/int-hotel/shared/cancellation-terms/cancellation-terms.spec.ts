/*
 * Checks the wording of cancellation terms, and whether a table of fees is offered, at one fixed
 * time.
 */
import { cancellationLabelOf } from './cancellation-terms';

const freeReturnTimeLimit = '2027-01-03 18:00:00';

it.each([
  [
    { canReturn: true, freeReturnInLimit: true, freeReturnTimeLimit },
    '北京时间2027-01-03 18:00前免费退订',
    false,
  ],
  [
    { canReturn: true, freeReturnInLimit: true, freeReturnTimeLimit: '2027-01-03 17:00:00' },
    '退订政策',
    true,
  ],
  [{ canReturn: true, freeReturnInLimit: false, freeReturnTimeLimit }, '退订政策', true],
  [{ canReturn: true, freeReturnInLimit: true }, '退订政策', true],
  [{ canReturn: false, freeReturnInLimit: true, freeReturnTimeLimit }, '不可退订', false],
])('the cancellation terms %o read %s', (terms, text, hasTable) => {
  // Lies between the two deadlines used above, 17:00 and 18:00. The explicit offset makes it the
  // same moment in every time zone.
  const now = Date.parse('2027-01-03T17:30:00+08:00');
  // Passing undefined selects the default format, which drops the seconds.
  expect(cancellationLabelOf(terms, undefined, now)).toEqual({ text, hasTable });
});
