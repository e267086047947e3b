/*
 * Tests changes of the mobile number, verification codes and the deletion of an account by calling
 * the gateway's handlers directly, without HTTP. Each test makes a new `ServerState`, so the tests
 * don't see each other's changes. A simulated phone adds its tokens to each call, and a second
 * phone on the same state shows what another device would see. A refusal arrives as a thrown
 * error, which the tests recognise by its text.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { areas } from './areas.ts';
import type { Call } from './area.ts';
import { employees } from './session.ts';
import { ServerState } from './server-state.ts';

/**
 * Joins the handlers of both access groups into one object with the path as key. The groups are
 * lost here, so a call without tokens reaches a `signedIn` handler and is refused only if the
 * handler itself does so.
 */
const handlers = Object.assign({}, ...areas.flatMap(area => [area.open, area.signedIn]));

/** Simulates a phone with its own session. Several phones can share one server state. */
function phone(serverState: ServerState, employeeToken = '', accountToken = '') {
  // `signIn` writes the login answer into this same object, and `send` spreads it anew for each
  // call, so later calls carry the new tokens.
  const session = { employeeToken, accountToken };
  const send = (path: string, body: object = {}, query: Record<string, string> = {}) =>
    handlers[`/front/v1/${path}`]({ serverState, body, query, origin: '', ...session } as Call);
  const sendCode = (mobile: string, scene: string) =>
    send('account/verificationCode/send', { mobile, scene });
  const signIn = (mobile: string, password: string) =>
    Object.assign(session, send('account/tmc/loginPassword', { mobile, password }));
  return { send, sendCode, signIn };
}
/**
 * Starts with ready tokens instead of a login, so a test can act as this user at once.
 */
const lin = (serverState = new ServerState()) =>
  phone(serverState, 'employee-emp-lin-haiyue', 'account-13800138000');

test('after a change of the mobile number the user signs in with the new one and keeps all data of the account', () => {
  const serverState = new ServerState();
  const { send, sendCode } = lin(serverState);
  const travellers = () => send('customer/frequent-traveller/search').totalElements;
  const before = travellers();
  assert.ok(before > 0);
  sendCode('18600001111', 'ModifyMobile');
  const change = {
    newMobile: '18600001111',
    verificationCode: '123456',
    synchronizeModifyEmployeeMobile: true,
  };
  assert.deepEqual(send('account/tmc/modifyMobile', change), { failedCorpNames: [] });
  assert.equal(send('employee/getEmployeeInfo').mobile, '18600001111');

  // This phone has no tokens and shares the state, so it must sign in. The old number has to fail
  // first: that shows that the account moved and wasn't copied.
  const next = phone(serverState);
  assert.throws(() => next.signIn('13800138000', 'Travel2024'), /暂未注册/);
  next.signIn('18600001111', 'Travel2024');
  assert.equal(next.send('customer/frequent-traveller/search').totalElements, before);
});

test('an employee keeps the old mobile number where a colleague already has the new one', () => {
  const serverState = new ServerState();
  const { send, sendCode } = lin(serverState);
  // Gives a colleague in the same organisation the new number directly in the state, without a
  // code. That makes the number taken for one of the user's employee records, but not for an
  // account.
  employees(serverState).get('emp-xu-haiyue')!.mobile = '18600001111';
  sendCode('18600001111', 'ModifyMobile');
  const change = {
    newMobile: '18600001111',
    verificationCode: '123456',
    synchronizeModifyEmployeeMobile: true,
  };
  assert.deepEqual(send('account/tmc/modifyMobile', change).failedCorpNames, [
    '海岳精密制造（苏州）有限公司',
  ]);
  assert.equal(employees(serverState).get('emp-lin-haiyue')!.mobile, '13800138000');
  // The record in the other organisation has no such conflict and gets the new number, so one
  // conflict doesn't stop the rest.
  assert.equal(employees(serverState).get('emp-lin-member')!.mobile, '18600001111');
});

test('a verification code is valid only for the purpose that it was sent for', () => {
  const { send, sendCode } = lin();
  const proof = { mobile: '13800138000', verificationCode: '123456', scene: 'CancelAccount' };
  // The code is sent for `Login`, so neither the check for `CancelAccount` nor the password reset
  // finds a code for its own purpose, although the digits are right.
  sendCode(proof.mobile, 'Login');
  assert.throws(() => send('account/verificationCode/checkVerificationCode', proof), /请先获取验证码/);
  const reset = { ...proof, password: 'NewPass2026' };
  assert.throws(() => send('account/password/reset', reset), /请先获取验证码/);
});

test('deleting an account needs a verification code and ends its sessions', () => {
  const serverState = new ServerState();
  const { send, sendCode } = lin(serverState);
  assert.throws(() => send('account/tmc/cancelAccount'), /验证/);
  sendCode('13800138000', 'CancelAccount');
  const proof = { mobile: '13800138000', verificationCode: '123456', scene: 'CancelAccount' };
  send('account/verificationCode/checkVerificationCode', proof);
  send('account/tmc/cancelAccount');
  // The phone still sends its old tokens, so this shows that the deletion ended the session on the
  // server.
  assert.throws(() => send('employee/getEmployeeInfo'), /登录失效/);
  assert.throws(() => phone(serverState).signIn('13800138000', 'Travel2024'), /暂未注册/);
});
