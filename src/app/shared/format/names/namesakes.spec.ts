import { nameAmong } from './namesakes';

const zhang = (belongedDeptName?: string, docNo?: string) => ({
  passengerName: '张伟',
  belongedDeptName,
  docNo,
});

it.each([
  ['no other passenger', [zhang('销售部')], '张伟'],
  ['a passenger with another name', [zhang('销售部'), { passengerName: '李明' }], '张伟'],
  ['a namesake from another department', [zhang('销售部', '1234567'), zhang('财务部')], '张伟（销售部）'],
  [
    'a namesake from the same department',
    [zhang('销售部', '32****2719'), zhang('销售部', '32****0013')],
    '张伟（****2719）',
  ],
  ['a namesake on a private trip', [zhang(undefined, '32****2719'), zhang()], '张伟（****2719）'],
])('the label of a passenger beside %s', (_case, people, label) =>
  expect(nameAmong(people[0], people)).toBe(label),
);
