import { randomUUID } from 'node:crypto';
import type { LoginUser } from '../src/app/core/session/records.ts';
import { Refusal } from './area.ts';
import type { Call } from './area.ts';
import { seedAccounts, seedEmployees } from './people.ts';
import { newId, part } from './server-state.ts';
import type { ServerState } from './server-state.ts';

/** An account: a mobile number that can sign in, with its employee identities. */
export interface Account {
  /** Other data refers to the account by this id, because the mobile number may change. */
  id: string;
  mobile: string;
  password: string;
  /** Employee ids of the account's identities, the oldest identity first. */
  roles: string[];
  /** Employee id of the identity that was used last. The next sign-in starts with it. */
  currentRole: string;
  failedPasswords: number;
}

export const accounts = part(() => new Map(seedAccounts().map(account => [account.id, account])));

export const accountWith = (serverState: ServerState, mobile: string): Account | undefined =>
  [...accounts(serverState).values()].find(account => account.mobile === mobile);

/** Finds the account of a verified mobile number, or creates one without password and identity. */
export function openAccount(serverState: ServerState, mobile: string): Account {
  let account = accountWith(serverState, mobile);
  if (!account) {
    account = { id: newId(), mobile, password: '', roles: [], currentRole: '', failedPasswords: 0 };
    accounts(serverState).set(account.id, account);
  }
  return account;
}

export const employees = part(() => new Map(seedEmployees().map(employee => [employee.id, employee])));

/** An employee token that is valid from the start, so that tests and developers needn't sign in. */
export const demoEmployeeToken = (employeeId: string): string => `employee-${employeeId}`;
const demoAccountToken = (mobile: string): string => `account-${mobile}`;

/** Account ids by account token. */
export const accountTokens = part(
  serverState =>
    new Map([...accounts(serverState).values()].map(({ id, mobile }) => [demoAccountToken(mobile), id])),
);
/** Employee ids by employee token. */
export const employeeTokens = part(
  serverState => new Map([...employees(serverState).keys()].map(id => [demoEmployeeToken(id), id])),
);

export const isKnownToken = (serverState: ServerState, token: string): boolean =>
  employeeTokens(serverState).has(token);

const expired = (): Refusal => new Refusal(1120, '登录失效');

/** The signed-in employee who sends this call. */
export function employeeOf({ serverState, employeeToken }: Call<object>): LoginUser {
  const employee = employees(serverState).get(employeeTokens(serverState).get(employeeToken) ?? '');
  if (!employee) throw expired();
  return employee;
}

/**
 * The account of the user who sends this call. After a sign-in by link, the call has an employee token, but
 * no account token. Then this function returns the account to which that employee belongs.
 */
export function accountOf({ serverState, accountToken, employeeToken }: Call<object>): Account {
  const id = employeeTokens(serverState).get(employeeToken) ?? '';
  const account =
    accounts(serverState).get(accountTokens(serverState).get(accountToken) ?? '') ??
    (accountToken ? undefined : [...accounts(serverState).values()].find(({ roles }) => roles.includes(id)));
  if (!account) throw expired();
  return account;
}

/**
 * Signs the account in with one of its identities, and returns the new employee token. The next sign-in
 * starts with the same identity.
 */
export function enterRole(serverState: ServerState, account: Account, employeeId: string): string {
  if (!account.roles.includes(employeeId)) throw new Refusal(1004, '该身份不存在或已停用');
  account.currentRole = employeeId;
  const token = randomUUID();
  employeeTokens(serverState).set(token, employeeId);
  return token;
}

/**
 * Starts a session and returns the response to the sign-in. The employee token is empty for an account
 * without an identity.
 */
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
