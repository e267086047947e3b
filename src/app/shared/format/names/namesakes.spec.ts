import { nameAmong } from './namesakes';

const zhang = (belongedDeptName?: string, docNo?: string) => ({
  passengerName: '张伟',
  belongedDeptName,
  docNo,
});

it.each([
  ['nobody else', [zhang('销售部')], '张伟'],
  ['a colleague of another name', [zhang('销售部'), { passengerName: '李明' }], '张伟'],
  ['one of another department', [zhang('销售部', '1234567'), zhang('财务部')], '张伟（销售部）'],
  ['one of the same', [zhang('销售部', '32****2719'), zhang('销售部', '32****0013')], '张伟（****2719）'],
  ['one on a private trip', [zhang(undefined, '32****2719'), zhang()], '张伟（****2719）'],
])('labels a passenger beside %s', (_case, people, label) =>
  expect(nameAmong(people[0], people)).toBe(label),
);
