/*
 * Handles changes that a user makes to their own account: a new mobile number, a new password and
 * deletion. Each of them needs an SMS code sent for exactly that purpose. The number and password
 * requests carry the code themselves and use it up. Deletion takes two requests:
 * `checkVerificationCode` with the scene `CancelAccount` notes the employee token in `verified`,
 * and `cancelAccount` then looks for it there.
 */
import { checkSmsCode, isMobile, spendSmsCode } from './accounts.ts';
import { Refusal, requireFields } from './area.ts';
import type { Area, Call } from './area.ts';
import { accountOf, accountTokens, accountWith, accounts, employeeTokens, employees } from './session.ts';
import type { Account } from './session.ts';
import { staffOf } from './staff.ts';
import { part } from './server-state.ts';
import type { ServerState } from './server-state.ts';

/**
 * Refuses a malformed number, the user's present number and a number of another account, in this
 * order. The present number needs its own test before the last one, which would otherwise find the
 * user's own account and report it as somebody else's.
 */
function checkModifiable(call: Call<object>, newMobile: string): void {
  if (!isMobile(newMobile)) throw new Refusal(1401, '请输入正确的手机号码');
  if (newMobile === accountOf(call).mobile) throw new Refusal(1402, '新手机号与当前绑定的手机号相同');
  if (accountWith(call.serverState, newMobile))
    throw new Refusal(1403, '该手机号已被其他账号绑定，请更换手机号');
}

interface MobileChange {
  newMobile: string;
  verificationCode: string;
  synchronizeModifyEmployeeMobile?: boolean;
}

/**
 * Writes the account's new mobile number into its employee records, one for each organisation. Returns the
 * names of the organisations that keep the old number, because a colleague already has the new one.
 */
function changeEmployeeMobiles(serverState: ServerState, { roles }: Account, mobile: string): string[] {
  const failed: string[] = [];
  for (const id of roles) {
    const employee = employees(serverState).get(id)!;
    // Only staff of the same organisation count, so the same number may occur in two
    // organisations. The employee's own record is left out of the comparison.
    const isTaken = staffOf(serverState, employee.corpId).some(
      other => other.id !== id && other.mobile === mobile,
    );
    if (isTaken) failed.push(employee.corpName ?? '');
    else employee.mobile = mobile;
  }
  return failed;
}

function modifyMobile(call: Call<MobileChange>): { failedCorpNames: string[] } {
  const { serverState, body } = call;
  requireFields(body, 'newMobile', 'verificationCode');
  // Runs again here, although the app can ask `checkMobileModifiable` first, because the number
  // may have been taken in the meantime. It comes before the code is spent, so a refused number
  // doesn't use up the code.
  checkModifiable(call, body.newMobile);
  // The code must have been sent to the new number, which proves that the user can receive
  // messages there.
  spendSmsCode(serverState, body.newMobile, body.verificationCode, 'ModifyMobile');
  const account = accountOf(call);
  account.mobile = body.newMobile;
  const isWanted = body.synchronizeModifyEmployeeMobile;
  return { failedCorpNames: isWanted ? changeEmployeeMobiles(serverState, account, body.newMobile) : [] };
}

function resetPassword(call: Call<{ mobile: string; verificationCode: string; password: string }>): void {
  const { serverState, body } = call;
  requireFields(body, 'mobile', 'verificationCode', 'password');
  const account = accountOf(call);
  if (body.mobile !== account.mobile) throw new Refusal(1404, '手机号与当前账号不一致');
  // Allows 8 to 16 letters, digits, dots, underscores and @ signs, but not digits alone, letters
  // alone or symbols alone. For example, `Travel2024` passes, while `12345678` and `abcdefgh` are
  // refused.
  if (!/^(?!\d+$|[A-Za-z]+$|[.@_]+$)[\w.@]{8,16}$/.test(body.password)) {
    throw new Refusal(1405, '请输入8-16位,字母、数字和.@_符号的组合');
  }
  // Comes after the tests of number and password, so a user whose password was refused can send
  // the same code again.
  spendSmsCode(serverState, body.mobile, body.verificationCode, 'ResetPassword');
  account.password = body.password;
  // With the count back at zero, the next login with a password needs no captcha.
  account.failedPasswords = 0;
}

/**
 * Employee tokens of users who have just entered an SMS code to confirm their identity. Only they may delete
 * their account.
 */
const verified = part(() => new Set<string>());

function cancelAccount(call: Call): void {
  const { serverState, employeeToken } = call;
  if (!verified(serverState).has(employeeToken)) throw new Refusal(1406, '请先验证您的身份');
  const account = accountOf(call);
  // `account` is read before this, because its id and roles are still needed to find the tokens
  // below.
  accounts(serverState).delete(account.id);
  for (const [token, id] of accountTokens(serverState))
    if (id === account.id) accountTokens(serverState).delete(token);
  // Employee tokens lead to an employee id and not to the account, so they are matched through the
  // account's roles. This ends the sessions of all its identities, on other phones, too.
  for (const [token, id] of employeeTokens(serverState)) {
    if (account.roles.includes(id)) employeeTokens(serverState).delete(token);
  }
}

export const accountChangesArea: Area = {
  open: {
    '/front/v1/account/verificationCode/checkVerificationCode': ({ serverState, body, employeeToken }) => {
      requireFields(body, 'mobile', 'verificationCode', 'scene');
      // Checks the code without spending it, and throws if it is wrong, so the next line runs only
      // after a correct one.
      checkSmsCode(serverState, body.mobile, body.verificationCode, body.scene);
      if (body.scene === 'CancelAccount') verified(serverState).add(employeeToken);
    },
  },
  signedIn: {
    '/front/v1/account/tmc/checkMobileModifiable': call => checkModifiable(call, call.query['newMobile']),
    '/front/v1/account/tmc/modifyMobile': modifyMobile,
    '/front/v1/account/password/reset': resetPassword,
    '/front/v1/account/tmc/cancelAccount': cancelAccount,
  },
};
