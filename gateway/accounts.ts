/*
 * Signs users in and out and lets them choose one of their identities. A login with a password or
 * an SMS code ends in `openSession`; `chooseEmployeeRole` then exchanges the account for an
 * employee token. Sent codes and captchas are kept for each server state, and the password
 * handlers share the account's count of failures, which decides when a captcha is needed. Other
 * parts of the gateway use `sendSmsCode`, `checkSmsCode` and `spendSmsCode` with a purpose of
 * their own.
 */
import { randomInt, randomUUID } from 'node:crypto';
import { RawAnswer, Refusal, requireFields } from './area.ts';
import type { Area, Call } from './area.ts';
import { chineseNameOf } from './documents.ts';
import { cipher, decipher, maskMobile } from './masks.ts';
import {
  accountOf,
  accountTokens,
  accountWith,
  employeeOf,
  employeeTokens,
  employees,
  enterRole,
  openAccount,
  openSession,
} from './session.ts';
import { part } from './server-state.ts';
import type { ServerState } from './server-state.ts';

/**
 * Takes a 1 and ten more digits, with nothing around them. Because of `String`, a missing value is
 * simply refused: it becomes the text `undefined`, which doesn't match.
 */
export const isMobile = (text: unknown): text is string => /^1\d{10}$/.test(String(text));

export const smsCode = '123456';

export const firstAccount = 'Sign in: 13800138000, password Travel2024';

/** The demo accounts, which the gateway prints when it starts. */
export const demoAccounts = `
${firstAccount}
  林知远 has four identities: employee of a company, employee of a government unit, member, civil servant

Other accounts, with the same password:
  13300133000  何景行, same company: needs no travel approval; authorises orders of 林知远 that break the travel policy
  13700137000  周予安, same company
  13600136000  顾清扬, government unit that pays for flights
  13200132000  叶知秋, company without travel approvals; books domestic flights only
  13100131000  陆明远, strict company: needs travel approval, project and cost centre; refuses what breaks the policy;
               he can book for colleagues, but not create new ones
  13400134000  沈嘉禾, five identities; decides about the requests of 叶知秋 and others
  13900139000  no identity yet, but two invitations

Other ways to sign in and to pay:
  SMS code: ${smsCode}
  WeChat: /#/auth/wechat?code=wechat-zhou signs 周予安 in; any other code is not bound yet
  Link login: /?token=employee-emp-zhou-haiyue&initPage=FlightSearch signs 周予安 in with a travel approval
  Bank cards of the civil servant 林知远: 6225751234567890 (credit), 6214831234567890 (debit)
`;

/** SMS codes that were sent and not used yet: the mobile number and the purpose (`scene`) of each. */
const sentCodes = part(() => new Set<string>());
/**
 * Joins number and purpose into one key, such as `13800138000 Login`. A code sent for `Login`
 * therefore isn't found under `ResetPassword`. Sending twice leaves one entry, as the keys are in
 * a set.
 */
const sentCode = (mobile: string, scene: string): string => `${mobile} ${scene}`;
/** The four characters that each captcha picture shows, by captcha token. */
const captchas = part(() => new Map<string, string>());

/**
 * The first two wrong passwords are answered without a captcha. From the third attempt on, each
 * login needs one until a login succeeds or the password is reset.
 */
const failuresBeforeCaptcha = 2;

export function sendSmsCode(
  serverState: ServerState,
  mobile: string,
  scene: string,
): { coolDownTime: number } {
  // Refuses before anything is noted, so a malformed number never counts as one that got a code.
  if (!isMobile(mobile)) throw new Refusal(1006, '请输入正确的手机号');
  sentCodes(serverState).add(sentCode(mobile, scene));
  // Tells the app the waiting time before the next code. The gateway doesn't enforce it here: a
  // second request at once is accepted.
  return { coolDownTime: 60 };
}

/** Refuses a wrong SMS code, and any code if none was sent to this mobile number for this purpose (`scene`). */
export function checkSmsCode(serverState: ServerState, mobile: string, code: string, scene: string): void {
  // Comes before the comparison, because the code is the same for everybody: without this test, it
  // would work for numbers that never asked for one.
  if (!sentCodes(serverState).has(sentCode(mobile, scene))) throw new Refusal(1002, '请先获取验证码');
  if (code !== smsCode) throw new Refusal(1002, '验证码错误，请重新输入');
}

/** Checks an SMS code like `checkSmsCode`. A correct code can't be used again. */
export function spendSmsCode(serverState: ServerState, mobile: string, code: string, scene = 'Login'): void {
  checkSmsCode(serverState, mobile, code, scene);
  sentCodes(serverState).delete(sentCode(mobile, scene));
}

function newCaptcha(serverState: ServerState): string {
  // The captcha has no characters that look alike, such as O and 0.
  const letters = 'ABCDEFGHJKLMNPQRSTUVWXY3456789';
  const token = randomUUID();
  // Draws four characters independently, so one may occur twice. The text stays on the server: the
  // app gets the token, and `getImage` draws the picture for it.
  captchas(serverState).set(
    token,
    Array.from({ length: 4 }, () => letters[randomInt(letters.length)]).join(''),
  );
  return token;
}

function captchaPicture(text: string): string {
  const glyphs = [...text].map((letter, index) => {
    // The centres of the four letters are at 16, 40, 64 and 88, which leaves 16 on both sides of
    // the picture, 104 wide. A captcha with more letters needs a wider picture.
    const x = 16 + index * 24;
    // `randomInt` excludes its upper bound, so the angle is between -20 and 20 degrees, around the
    // letter's own centre.
    const turn = `rotate(${randomInt(-20, 21)} ${x} 20)`;
    return `<text x="${x}" y="28" transform="${turn}" fill="hsl(${randomInt(200, 260)} 60% 40%)">${letter}</text>`;
  });
  const lines = Array.from(
    { length: 4 },
    () =>
      `<path d="M0 ${randomInt(40)}Q50 ${randomInt(40)} 104 ${randomInt(40)}" stroke="#9db8e8" fill="none"/>`,
  );
  return `<svg xmlns="http://www.w3.org/2000/svg" width="104" height="40" viewBox="0 0 104 40" font-family="monospace" font-size="24" font-weight="700" text-anchor="middle"><rect width="104" height="40" fill="#eef3fd"/>${lines.join('')}${glyphs.join('')}</svg>`;
}

/**
 * Lets the app find out before the login whether it must show a captcha. An unknown number counts
 * as zero failures. A captcha is made only if it is needed, so a user below the limit adds none to
 * the state.
 */
function passwordStatus({ serverState, body }: Call<{ mobile: string }>) {
  requireFields(body, 'mobile');
  const account = accountWith(serverState, body.mobile);
  const captchaNeeded = (account?.failedPasswords ?? 0) >= failuresBeforeCaptcha;
  return {
    accountRegistered: !!account,
    captchaInfo: { captchaNeeded, captchaToken: captchaNeeded ? newCaptcha(serverState) : '' },
  };
}

interface LoginBody {
  mobile: string;
  password: string;
  verificationCode: string;
  captchaCode?: string;
  captchaToken?: string;
}

function loginPassword({ serverState, body }: Call<LoginBody>) {
  requireFields(body, 'mobile', 'password');
  const account = accountWith(serverState, body.mobile);
  if (!account) throw new Refusal(1003, '手机号暂未注册');
  if (account.failedPasswords >= failuresBeforeCaptcha) {
    const token = body.captchaToken ?? '';
    // The captcha is deleted before the answer is compared, so each picture allows one attempt,
    // right or wrong. After a refusal the app has to get a new token.
    const expected = captchas(serverState).get(token);
    captchas(serverState).delete(token);
    // Captchas consist of capitals and digits, so raising the answer to capitals accepts `ab3k`
    // for `AB3K`. A wrong captcha ends the login here, without testing the password or raising the
    // count.
    if (!expected || body.captchaCode?.toUpperCase() !== expected) {
      throw new Refusal(1005, '图形验证码错误，请重试');
    }
  }
  if (account.password !== body.password) {
    account.failedPasswords++;
    throw new Refusal(1001, '手机号或密码错误');
  }
  // Only failures in a row count: one wrong password, a success and another wrong one leave the
  // count at 1.
  account.failedPasswords = 0;
  return openSession(serverState, account);
}

function loginVerificationCode({ serverState, body }: Call<LoginBody>) {
  requireFields(body, 'mobile', 'verificationCode');
  // Comes before `openAccount`, so nobody gets an account for a number without a correct code.
  // Unlike `loginPassword`, this login doesn't refuse a number without an account; it leaves that
  // case to `openAccount`.
  spendSmsCode(serverState, body.mobile, body.verificationCode);
  return openSession(serverState, openAccount(serverState, body.mobile));
}

function roles(call: Call) {
  const account = accountOf(call);
  // Undefined before the user has chosen an identity. Then no role equals it, and `chosenLastTime`
  // is false for all of them.
  const inUse = employeeTokens(call.serverState).get(call.employeeToken);
  return account.roles.map(id => {
    const employee = employees(call.serverState).get(id)!;
    return {
      employeeId: id,
      corpType: employee.corpConfig.corpType,
      corpName: employee.corpName,
      name: chineseNameOf(employee),
      mobile: maskMobile(account.mobile),
      mobileCiphertext: cipher(account.mobile),
      chosenLastTime: id === inUse,
    };
  });
}

export const accountArea: Area = {
  open: {
    '/front/v1/account/login/checkPasswordLoginStatus': passwordStatus,
    '/front/v1/account/login/sendVerificationCode': ({ serverState, body }) => {
      requireFields(body, 'mobile');
      return sendSmsCode(serverState, body.mobile, 'Login');
    },
    '/front/v1/account/verificationCode/send': ({ serverState, body }) => {
      requireFields(body, 'mobile', 'scene');
      return sendSmsCode(serverState, body.mobile, body.scene);
    },
    '/front/v1/account/tmc/loginPassword': loginPassword,
    '/front/v1/account/tmc/loginVerificationCode': loginVerificationCode,
    '/front/v1/account/captcha/getToken': ({ serverState }) => newCaptcha(serverState),
    '/front/v1/account/captcha/getImage': ({ serverState, query }) => {
      const text = captchas(serverState).get(query['captchaToken'] ?? '');
      // Also reached for a captcha that a login attempt has used, because `loginPassword` deletes
      // it.
      if (!text) throw new Refusal(1005, '图形验证码已失效');
      return new RawAnswer('image/svg+xml', captchaPicture(text));
    },
    // These requests work without an employee token: the app has none before the user has chosen an identity.
    '/front/v1/employee/getEmployeeRoles': roles,
    '/front/v1/employee/chooseEmployeeRole': (call: Call<{ employeeId: string }>) => {
      requireFields(call.body, 'employeeId');
      return { token: enterRole(call.serverState, accountOf(call), call.body.employeeId) };
    },
    '/front/v1/employee/logout': ({ serverState, accountToken, employeeToken }) => {
      // Removes the tokens of this call only, so the user stays signed in on other phones.
      accountTokens(serverState).delete(accountToken);
      employeeTokens(serverState).delete(employeeToken);
    },
  },
  signedIn: {
    '/front/v1/account/accountInfo/getBasicInfo': call => ({ mobile: accountOf(call).mobile }),
    '/front/v1/employee/getEmployeeInfo': employeeOf,
    '/front/v1/desensitization/decrypt': ({ body }: Call<{ ciphertext: string }>) =>
      decipher(body.ciphertext),
  },
};
