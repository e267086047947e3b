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
import { part } from './world.ts';
import type { World } from './world.ts';

export const isMobile = (text: unknown): text is string => /^1\d{10}$/.test(String(text));

export const smsCode = '123456';

/** Printed at the start, for people who try the app. */
export const demoAccounts = `
  13800138000  林知远，四个身份：企业、政府单位、个人会员、公务员个人会员
  13700137000  周予安，一个企业身份
  13600136000  顾清扬，政府单位，机票公司月结
  13300133000  何景行，企业身份，绿色通道免审批，并为林知远的超标订单授权
  13200132000  叶知秋，仅用超标授权的企业，只可订国内机票
  13100131000  陆明远，规定严格的企业：审批单号、项目和成本中心必填，超标禁止预订
  13400134000  沈嘉禾，五个身份，为叶知秋等人审批和授权
  13900139000  尚无身份，有待处理的邀请
  Password of all: Travel2024    SMS code: ${smsCode}
  Bank cards, for the fourth identity: 6225751234567890 (credit), 6214831234567890 (debit)
  WeChat: /#/auth/wechat?code=wechat-zhou signs 周予安 in; any other code is not bound yet
  Token link: /?token=employee-emp-zhou-haiyue&initPage=FlightSearch signs 周予安 in with a travel application
`;

/** Numbers that were sent a code which they have not used yet, each with what the code is good for. */
const sentCodes = part(() => new Set<string>());
const sentCode = (mobile: string, scene: string): string => `${mobile} ${scene}`;
/** Captcha token to the four characters of its picture. */
const captchas = part(() => new Map<string, string>());

const failuresBeforeCaptcha = 2;

export function sendSmsCode(world: World, mobile: string, scene: string): { coolDownTime: number } {
  if (!isMobile(mobile)) throw new Refusal(1006, '请输入正确的手机号');
  sentCodes(world).add(sentCode(mobile, scene));
  return { coolDownTime: 60 };
}

/** Refuses a wrong code, or one that was never sent. */
export function checkSmsCode(world: World, mobile: string, code: string, scene: string): void {
  if (!sentCodes(world).has(sentCode(mobile, scene))) throw new Refusal(1002, '请先获取验证码');
  if (code !== smsCode) throw new Refusal(1002, '验证码错误，请重新输入');
}

/** The same for a code that may be used once only. */
export function spendSmsCode(world: World, mobile: string, code: string, scene = 'Login'): void {
  checkSmsCode(world, mobile, code, scene);
  sentCodes(world).delete(sentCode(mobile, scene));
}

function newCaptcha(world: World): string {
  // Without characters that look alike.
  const letters = 'ABCDEFGHJKLMNPQRSTUVWXY3456789';
  const token = randomUUID();
  captchas(world).set(token, Array.from({ length: 4 }, () => letters[randomInt(letters.length)]).join(''));
  return token;
}

function captchaPicture(text: string): string {
  const glyphs = [...text].map((letter, index) => {
    const x = 16 + index * 24;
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

function passwordStatus({ world, body }: Call<{ mobile: string }>) {
  requireFields(body, 'mobile');
  const account = accountWith(world, body.mobile);
  const captchaNeeded = (account?.failedPasswords ?? 0) >= failuresBeforeCaptcha;
  return {
    accountRegistered: !!account,
    captchaInfo: { captchaNeeded, captchaToken: captchaNeeded ? newCaptcha(world) : '' },
  };
}

interface LoginBody {
  mobile: string;
  password: string;
  verificationCode: string;
  captchaCode?: string;
  captchaToken?: string;
}

function loginPassword({ world, body }: Call<LoginBody>) {
  requireFields(body, 'mobile', 'password');
  const account = accountWith(world, body.mobile);
  if (!account) throw new Refusal(1003, '手机号暂未注册');
  if (account.failedPasswords >= failuresBeforeCaptcha) {
    const token = body.captchaToken ?? '';
    const expected = captchas(world).get(token);
    captchas(world).delete(token);
    if (!expected || body.captchaCode?.toUpperCase() !== expected) {
      throw new Refusal(1005, '图形验证码错误，请重试');
    }
  }
  if (account.password !== body.password) {
    account.failedPasswords++;
    throw new Refusal(1001, '手机号或密码错误');
  }
  account.failedPasswords = 0;
  return openSession(world, account);
}

function loginVerificationCode({ world, body }: Call<LoginBody>) {
  requireFields(body, 'mobile', 'verificationCode');
  spendSmsCode(world, body.mobile, body.verificationCode);
  return openSession(world, openAccount(world, body.mobile));
}

function roles(call: Call) {
  const account = accountOf(call);
  const inUse = employeeTokens(call.world).get(call.employeeToken);
  return account.roles.map(id => {
    const employee = employees(call.world).get(id)!;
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
    '/front/v1/account/login/sendVerificationCode': ({ world, body }) => {
      requireFields(body, 'mobile');
      return sendSmsCode(world, body.mobile, 'Login');
    },
    '/front/v1/account/verificationCode/send': ({ world, body }) => {
      requireFields(body, 'mobile', 'scene');
      return sendSmsCode(world, body.mobile, body.scene);
    },
    '/front/v1/account/tmc/loginPassword': loginPassword,
    '/front/v1/account/tmc/loginVerificationCode': loginVerificationCode,
    '/front/v1/account/captcha/getToken': ({ world }) => newCaptcha(world),
    '/front/v1/account/captcha/getImage': ({ world, query }) => {
      const text = captchas(world).get(query['captchaToken'] ?? '');
      if (!text) throw new Refusal(1005, '图形验证码已失效');
      return new RawAnswer('image/svg+xml', captchaPicture(text));
    },
    // These need an account; somebody who waits for the first identity has no employee token yet.
    '/front/v1/employee/getEmployeeRoles': roles,
    '/front/v1/employee/chooseEmployeeRole': (call: Call<{ employeeId: string }>) => {
      requireFields(call.body, 'employeeId');
      return { token: enterRole(call.world, accountOf(call), call.body.employeeId) };
    },
    '/front/v1/employee/logout': ({ world, accountToken, employeeToken }) => {
      accountTokens(world).delete(accountToken);
      employeeTokens(world).delete(employeeToken);
    },
  },
  signedIn: {
    '/front/v1/account/accountInfo/getBasicInfo': call => ({ mobile: accountOf(call).mobile }),
    '/front/v1/employee/getEmployeeInfo': employeeOf,
    '/front/v1/desensitization/decrypt': ({ body }: Call<{ ciphertext: string }>) =>
      decipher(body.ciphertext),
  },
};
