import type {
  PassengerVerification,
  SelfBuyPassenger,
  SelfBuyVerifyAnswer,
  SelfBuyVerifyRequest,
  TrainAccount,
  TrainAccountList,
  TrainAccountTraveler,
  TrainLoginRequest,
  TrainLoginResult,
  TravelerDeletion,
  TravelerQuery,
  VerifyPassengersRequest,
} from '../../src/app/train/rail-account/rail-account-records.ts';
import { smsCode } from '../accounts.ts';
import { Refusal, requireFields } from '../area.ts';
import type { Area, Call } from '../area.ts';
import { pseudoRandom } from '../pseudo-random.ts';
import { identityNumber } from '../identity-number.ts';
import { maskDocNo } from '../masks.ts';
import { employeeOf } from '../session.ts';
import { newId, part } from '../server-state.ts';
import type { ServerState } from '../server-state.ts';

/** How many travellers a 12306 account can store. */
const accountSize = 15;

interface Linked {
  accounts: TrainAccount[];
  lastId?: string;
  isValid: boolean;
}
/** The text that the app gets instead of the 12306 password. A login with this text works, too. */
const seal = (username: string): string => `sealed.${pseudoRandom('seal', username).toString(36)}`;
const accountOf = (loginUsername: string): TrainAccount => ({
  id: newId(),
  loginUsername,
  loginPassword: seal(loginUsername),
});

const linked = part(() => {
  const [lin, zhou] = ['13800138000', '13700137002'].map(accountOf);
  return new Map<string, Linked>([
    ['emp-lin-haiyue', { accounts: [lin, accountOf('13912340008')], lastId: lin.id, isValid: true }],
    ['emp-zhou-haiyue', { accounts: [zhou], lastId: zhou.id, isValid: false }],
  ]);
});
function linkedOf(call: Call<object>): Linked {
  const { id } = employeeOf(call);
  const known = linked(call.serverState);
  if (!known.has(id)) known.set(id, { accounts: [], isValid: false });
  return known.get(id)!;
}

/** Whether the user is logged in to this 12306 account. */
export function isLoggedIn(call: Call<object>, loginUsername?: string): boolean {
  const { accounts, lastId, isValid } = linkedOf(call);
  return isValid && accounts.some(one => one.id === lastId && one.loginUsername === loginUsername);
}

/** Mobile numbers that 12306 has verified. */
const verified = part(() => new Set<string>());
/**
 * The 12306 accounts for which the failure "AccountUnverified" was simulated, by user name. The value is
 * false until the user has logged in again, then true.
 */
const hasLoggedInAgain = part(() => new Map<string, boolean>());

/**
 * Simulates the failure "AccountUnverified". At first it logs the 12306 account out and returns true, and the
 * booking is refused. Once the user has logged in again, it returns false, and the booking works.
 */
export function logOutUnverified(call: Call<object>, loginUsername: string): boolean {
  if (hasLoggedInAgain(call.serverState).get(loginUsername)) return false;
  hasLoggedInAgain(call.serverState).set(loginUsername, false);
  linkedOf(call).isValid = false;
  return true;
}

const requirements: Record<string, [operation: string, description: string]> = {
  1: ['NeedCaptcha', '您的账号需要通过短信验证码登录'],
  2: ['NeedVerifyMobile', '您的手机号需要重新核验'],
  3: ['CheckIdentity', '您的身份信息未通过核验，请登录12306网站核对后重试'],
  4: ['VerifyInTrainStationWithDoc', '请持有效证件原件到车站售票窗口办理核验'],
  5: ['Other', '12306系统维护中，暂时无法登录'],
};

function enter(call: Call<object>, username: string): TrainLoginResult {
  const own = linkedOf(call);
  let account = own.accounts.find(one => one.loginUsername === username);
  if (!account) {
    account = accountOf(username);
    own.accounts.push(account);
  }
  Object.assign(own, { lastId: account.id, isValid: true });
  if (hasLoggedInAgain(call.serverState).has(username))
    hasLoggedInAgain(call.serverState).set(username, true);
  return { success: true, description: '登录成功' };
}

/**
 * Logs in to a 12306 account. The user name is a mobile number. Its last digit selects what 12306 requires
 * before the login.
 */
function tryToEnter(call: Call<object>, username: string): TrainLoginResult {
  const demand = requirements[username.slice(-1)];
  if (!demand || verified(call.serverState).has(username)) return enter(call, username);
  const [operationOnLoginFail, description] = demand;
  return { success: false, description, operationOnLoginFail };
}

/**
 * Returns the error of a wrong login, or undefined if it is correct. Every password of at least six
 * characters is correct. For a saved account, the app doesn't know the password: it sends the text that the
 * gateway has made with `seal`.
 */
function refuseLogin({ identity, password }: TrainLoginRequest): TrainLoginResult | undefined {
  const isRight = password.startsWith('sealed.') ? password === seal(identity) : password.length >= 6;
  return /^1\d{10}$/.test(identity) && isRight
    ? undefined
    : { success: false, description: '用户名或密码错误', operationOnLoginFail: 'CheckIdentity' };
}

function verifyAccount(call: Call<TrainLoginRequest>): TrainLoginResult {
  requireFields(call.body, 'identity', 'password', 'captcha');
  const refusal = refuseLogin(call.body);
  if (refusal) return refusal;
  if (call.body.captcha !== smsCode) return { success: false, description: '验证码错误，请重新输入' };
  verified(call.serverState).add(call.body.identity);
  return enter(call, call.body.identity);
}

function login(call: Call<TrainLoginRequest>): TrainLoginResult {
  requireFields(call.body, 'identity', 'password');
  if (call.body.captcha) return verifyAccount(call);
  return refuseLogin(call.body) ?? tryToEnter(call, call.body.identity);
}

function ownAccount(call: Call<{ id: string }>): TrainAccount {
  requireFields(call.body, 'id');
  const account = linkedOf(call).accounts.find(({ id }) => id === call.body.id);
  if (!account) throw new Refusal(1, '该账号不存在或已删除');
  return account;
}

function getAccounts(call: Call): TrainAccountList {
  const { accounts, lastId, isValid } = linkedOf(call);
  return { accounts, lastLoginAccountId: lastId, lastLoginValid: isValid };
}

function deleteAccount(call: Call<{ id: string }>): void {
  const { id } = ownAccount(call);
  const own = linkedOf(call);
  own.accounts = own.accounts.filter(one => one.id !== id);
  if (own.lastId === id) Object.assign(own, { lastId: undefined, isValid: false });
}

type Kept = TrainAccountTraveler & { number: string };
const kept = (passengerName: string, number: string, isVerified = true): Kept => ({
  passengerName,
  number,
  docTypeName: '中国居民身份证',
  docNo: maskDocNo(number),
  identityVerifySuccess: isVerified,
  mobileVerifySuccess: isVerified,
});

/** The travellers that the 12306 account of 林知远 has stored. There is room for one more. */
const travelers = part(() => {
  const names =
    '林知远 孙晓岚 曾国平 陈思涵 黄子墨 赵文静 吴浩然 马俊杰 胡雅琴 郭志强 何雨桐 罗梦瑶 梁家辉 宋佳音';
  const list = names
    .split(' ')
    .map((name, index) =>
      kept(
        name,
        index ? identityNumber(`3201061985010${1 + (index % 9)}${100 + index}`) : '320106198904122719',
        index % 6 !== 5,
      ),
    );
  return new Map<string, Kept[]>([['13800138000', list]]);
});
function travelersOf(serverState: ServerState, username: string): Kept[] {
  const known = travelers(serverState);
  if (!known.has(username)) known.set(username, []);
  return known.get(username)!;
}

function queryTraveler(call: Call<TravelerQuery>): { travelers: TrainAccountTraveler[] } {
  requireFields(call.body, 'identity', 'queryType');
  return {
    travelers: travelersOf(call.serverState, call.body.identity).map(
      ({ number: _number, ...shown }) => shown,
    ),
  };
}

function deleteTraveler({ serverState, body }: Call<TravelerDeletion>): void {
  requireFields(body, 'identity', 'passengerName', 'docNo');
  const list = travelersOf(serverState, body.identity);
  const found = list.findIndex(one => one.passengerName === body.passengerName && one.docNo === body.docNo);
  if (found < 0) throw new Refusal(1, '该乘客不存在或已删除');
  if (!found) throw new Refusal(1, '不能删除账号本人');
  list.splice(found, 1);
}

/**
 * Two employees of 海岳: 12306 hasn't verified the identity of the first, and the mobile number of the second.
 */
const unknownIdentity = '赵国栋';
const unknownMobile = '黄佩珊';
/**
 * How often the app has checked whether a mobile number is verified. The second response says that it is.
 */
const queryCounts = part(() => new Map<string, number>());

function captchaFor(
  serverState: ServerState,
  { passengerName, mobile = '' }: { passengerName?: string; mobile?: string },
) {
  return passengerName === unknownMobile && !verified(serverState).has(mobile) ? '999' : undefined;
}

function verifyIdentityAndMobile({ serverState, body }: Call<VerifyPassengersRequest>) {
  requireFields(body, 'passengers');
  return {
    passengers: body.passengers.map((passenger): PassengerVerification => {
      const captcha = captchaFor(serverState, passenger);
      return {
        passengerName: passenger.passengerName ?? '',
        mobile: passenger.mobile,
        status: passenger.passengerName === unknownIdentity ? 'failed' : 'success',
        mobileStatus: captcha ? 'failed' : 'success',
        captcha,
      };
    }),
  };
}

function queryMobileVerifyResult(call: Call<VerifyPassengersRequest>) {
  const { serverState, body } = call;
  requireFields(body, 'passengers');
  for (const { mobile = '' } of body.passengers.filter(one => captchaFor(serverState, one))) {
    const times = (queryCounts(serverState).get(mobile) ?? 0) + 1;
    queryCounts(serverState).set(mobile, times);
    if (times > 1) verified(serverState).add(mobile);
  }
  return verifyIdentityAndMobile(call);
}

/**
 * Checks the passengers before a 12306 account buys their tickets. Passengers whom the account hasn't stored
 * yet are added, if it has room.
 */
function verifyBeforeSelfBuy(call: Call<SelfBuyVerifyRequest>): SelfBuyVerifyAnswer {
  const { serverState, body } = call;
  requireFields(body, 'loginUsername', 'passengers');
  if (!isLoggedIn(call, body.loginUsername)) throw new Refusal(1, '12306账号登录已失效，请重新登录');
  const list = travelersOf(serverState, body.loginUsername);
  const missing = body.passengers.filter(({ docNo }) => !list.some(one => one.number === docNo));
  const tooMany = list.length + missing.length - accountSize;
  if (tooMany > 0) {
    return { success: false, deleteTravelerNeeded: true, numberOfTravelersNeedDeleted: tooMany };
  }
  const passengers = body.passengers.map((passenger): SelfBuyPassenger => {
    const { passengerName = '', docNo = '', mobile = '' } = passenger;
    const shown = { passengerName, docNo: maskDocNo(docNo) };
    if (passengerName === unknownIdentity) {
      return { ...shown, matchOperationSuccess: false, message: '身份信息未通过核验，请到车站售票窗口办理' };
    }
    const captcha = captchaFor(serverState, passenger);
    if (!captcha) return { ...shown, matchOperationSuccess: true };
    // The response asks the passenger to send a code to 12306. Afterwards the app sends the same request
    // again, and the mobile number then counts as verified.
    verified(serverState).add(mobile);
    return {
      ...shown,
      matchOperationSuccess: false,
      needSendCaptcha: true,
      captcha,
      message: `请乘车人“${passengerName}”使用手机号${mobile}发送验证码“${captcha}”至12306，验证码30分钟内有效。`,
    };
  });
  const success = passengers.every(one => one.matchOperationSuccess);
  if (success) list.push(...missing.map(one => kept(one.passengerName ?? '', one.docNo ?? '')));
  return { success, passengers };
}

const base = '/v1/domestic-train/';

export const railAccountArea: Area = {
  signedIn: {
    [`${base}getAccounts`]: getAccounts,
    [`${base}deleteAccount`]: deleteAccount,
    [`${base}login`]: login,
    [`${base}loginWithExistAccount`]: (call: Call<{ id: string }>) =>
      tryToEnter(call, ownAccount(call).loginUsername),
    [`${base}verifyAccountMobile`]: verifyAccount,
    [`${base}queryTraveler`]: queryTraveler,
    [`${base}deleteTraveler`]: deleteTraveler,
    [`${base}verifyIdentityAndMobile`]: verifyIdentityAndMobile,
    [`${base}queryMobileVerifyResult`]: queryMobileVerifyResult,
    [`${base}verifyBeforeSelfBuy`]: verifyBeforeSelfBuy,
  },
};
