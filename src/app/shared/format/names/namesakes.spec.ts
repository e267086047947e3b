/*
 * Checks when a passenger's name is enough and when it needs the department or the document
 * number.
 */
import { nameAmong } from './namesakes';

const zhang = (belongedDeptName?: string, docNo?: string) => ({
  passengerName: '张伟',
  belongedDeptName,
  docNo,
});

// The passenger is the first of the list and counts as one of the namesakes, so only a second
// match adds a note. Two missing departments are equal, which leads to the document number.
it.each([
  ['the name alone if there is no other passenger', [zhang('销售部')], '张伟'],
  [
    'the name alone beside a passenger with another name',
    [zhang('销售部'), { passengerName: '李明' }],
    '张伟',
  ],
  [
    'the department beside a namesake from another one',
    [zhang('销售部', '1234567'), zhang('财务部')],
    '张伟（销售部）',
  ],
  [
    'the document number beside a namesake from the same department',
    [zhang('销售部', '32****2719'), zhang('销售部', '32****0013')],
    '张伟（****2719）',
  ],
  [
    'the document number beside a namesake on a private trip',
    [zhang(undefined, '32****2719'), zhang()],
    '张伟（****2719）',
  ],
])('a passenger is shown with %s', (_case, people, label) =>
  expect(nameAmong(people[0], people)).toBe(label),
);
