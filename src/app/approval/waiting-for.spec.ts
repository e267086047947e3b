import { awaitedAuthorization } from './waiting-for';

const waiting = (...names: string[]) => ({
  authorizeStatus: 'WaitAuthorize',
  authorizeHis: [
    { status: null, toAuditEmployees: [] },
    { status: 'WaitAuthorize', toAuditEmployees: names.map(name => ({ name })) },
  ],
});

it.each([
  ['', [undefined, { authorizeStatus: 'None' }, { ...waiting('甲'), authorizeStatus: 'Passed' }]],
  ['待 甲，乙 授权', [waiting('甲'), undefined, waiting('甲', '乙')]],
  ['待授权', [{ authorizeStatus: 'WaitAuthorize' }]],
])('says "%s"', (text, travellers) => {
  expect(awaitedAuthorization(travellers)).toBe(text);
});
