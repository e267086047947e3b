import { randomUUID } from 'node:crypto';
import type { LoginUser } from '../src/app/core/session/records.ts';
import { Refusal } from './area.ts';
import type { Call } from './area.ts';
import { seedAccounts, seedEmployees } from './people.ts';
import { newId, part } from './server-state.ts';
import type { ServerState } from './server-state.ts';

/** Who signs in: one mobile number with any number of employee identities. */
export interface Account {
  /** What belongs to the account is filed under it: the number may change. */
  id: string;
  mobile: string;
  password: string;
  /** Employee ids, in the order in which the user got them. */
  roles: string[];
  /** The identity in use; the next sign-in starts with it. */
  currentRole: string;
  failedPasswords: number;
}

export const accounts = part(() => new Map(seedAccounts().map(account => [account.id, account])));

export const accountWith = (serverState: ServerState, mobile: string): Account | undefined =>
  [...accounts(serverState).values()].find(account => account.mobile === mobile);

/** The account of a verified number; a new one starts without a password and without an identity. */
export function openAccount(serverState: ServerState, mobile: string): Account {
  let account = accountWith(serverState, mobile);
  if (!account) {
    account = { id: newId(), mobile, password: '', roles: [], currentRole: '', failedPasswords: 0 };
    accounts(serverState).set(account.id, account);
  }
  return account;
}

export const employees = part(() => new Map(seedEmployees().map(employee => [employee.id, employee])));

/** A session that is known from the start, so that tests and people can begin signed in. */
export const demoEmployeeToken = (employeeId: string): string => `employee-${employeeId}`;
const demoAccountToken = (mobile: string): string => `account-${mobile}`;

/** Account token to account id. */
export const accountTokens = part(
  serverState =>
    new Map([...accounts(serverState).values()].map(({ id, mobile }) => [demoAccountToken(mobile), id])),
);
/** Employee token to employee id, for every identity in use. */
export const employeeTokens = part(
  serverState => new Map([...employees(serverState).keys()].map(id => [demoEmployeeToken(id), id])),
);

export const isKnownToken = (serverState: ServerState, token: string): boolean =>
  employeeTokens(serverState).has(token);

const expired = (): Refusal => new Refusal(1120, '登录失效');

/** The employee whose token the call carries. */
export function employeeOf({ serverState, employeeToken }: Call<object>): LoginUser {
  const employee = employees(serverState).get(employeeTokens(serverState).get(employeeToken) ?? '');
  if (!employee) throw expired();
  return employee;
}

/** The account of the call; a session that came from a token link names only its employee. */
export function accountOf({ serverState, accountToken, employeeToken }: Call<object>): Account {
  const id = employeeTokens(serverState).get(employeeToken) ?? '';
  const account =
    accounts(serverState).get(accountTokens(serverState).get(accountToken) ?? '') ??
    (accountToken ? undefined : [...accounts(serverState).values()].find(({ roles }) => roles.includes(id)));
  if (!account) throw expired();
  return account;
}

/** Gives out the token of one identity and remembers it as the one in use. */
export function enterRole(serverState: ServerState, account: Account, employeeId: string): string {
  if (!account.roles.includes(employeeId)) throw new Refusal(1004, '该身份不存在或已停用');
  account.currentRole = employeeId;
  const token = randomUUID();
  employeeTokens(serverState).set(token, employeeId);
  return token;
}

/** What every sign-in answers; without an identity the employee token is empty. */
export function openSession(
  serverState: ServerState,
  account: Account,
): { accountToken: string; employeeToken: string; mobile: string } {
  const accountToken = randomUUID();
  accountTokens(serverState).set(accountToken, account.id);
  const role = account.roles.includes(account.currentRole) ? account.currentRole : account.roles[0];
  return {
    accountToken,
    employeeToken: role ? enterRole(serverState, account, role) : '',
    mobile: account.mobile,
  };
}
