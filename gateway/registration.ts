/*
 * Registers a mobile number with a text-message code, and lets an existing account take a role of
 * another kind. Both handlers go through `join`, which reuses a matching role or copies a template
 * employee into the server state and adds its id to the account. The first then opens a session;
 * the second enters the role and returns only an employee token.
 */
import type { LoginUser } from '../src/app/core/session/records.ts';
import { spendSmsCode } from './accounts.ts';
import { Refusal, requireFields } from './area.ts';
import type { Area, Call } from './area.ts';
import { corporations } from './people.ts';
import { accountOf, accountWith, employees, enterRole, openAccount, openSession } from './session.ts';
import type { Account } from './session.ts';
import { newId } from './server-state.ts';
import type { ServerState } from './server-state.ts';

const memberships: Record<string, typeof corporations.members | typeof corporations.civilServants> = {
  SK: corporations.members,
  GovernmentSK: corporations.civilServants,
};

/**
 * Returns the employee id of the account's personal membership. Creates the membership if the account has
 * none of this kind: `scene` is "GovernmentSK" for civil servants, and "SK" for all others.
 */
function join(serverState: ServerState, account: Account, scene: string): string {
  const organisation = memberships[scene];
  if (!organisation) throw new Refusal(98, '参数错误: registerScene');
  // Roles are compared by `corpType`, not by scene, so asking twice for the same kind gives the
  // same id and no second employee.
  const existing = account.roles.find(
    id => employees(serverState).get(id)?.corpConfig.corpType === organisation.corpConfig.corpType,
  );
  if (existing) return existing;
  const id = newId();
  // The clone keeps nested template objects from being shared between members. The fields after
  // the spread must stay there to override the template's.
  const member: LoginUser = {
    ...structuredClone(organisation),
    id,
    customerId: newId(),
    surnameCn: '会员',
    givenNameCn: account.mobile.slice(-4),
    mobile: account.mobile,
    rank: 'Normal',
    employeeDocs: [],
    confirmed: true,
    employeeBookingConfig: { canBookingForOthers: false, canCreateNewEmployee: false, creditEnabled: false },
  };
  employees(serverState).set(id, member);
  account.roles.push(id);
  return id;
}

interface RegisterBody {
  mobile: string;
  verificationCode: string;
  registerScene: string;
}

export const registrationArea: Area = {
  open: {
    '/front/v1/account/tmc/registerVerificationCode': ({ serverState, body }: Call<RegisterBody>) => {
      requireFields(body, 'mobile', 'verificationCode', 'registerScene');
      // `join` checks this too, but only after the code is spent and the account is open.
      if (!memberships[body.registerScene]) throw new Refusal(98, '参数错误: registerScene');
      // An account without roles passes, so it can still register.
      if (accountWith(serverState, body.mobile)?.roles.length) {
        throw new Refusal(1008, '该手机号已注册，请直接登录');
      }
      spendSmsCode(serverState, body.mobile, body.verificationCode);
      const account = openAccount(serverState, body.mobile);
      join(serverState, account, body.registerScene);
      return openSession(serverState, account);
    },
    // This call needs an account token only: an account without an identity has no employee token yet.
    '/front/v1/account/tmc/registerRole': (call: Call<{ registerScene: string }>) => {
      requireFields(call.body, 'registerScene');
      const account = accountOf(call);
      const id = join(call.serverState, account, call.body.registerScene);
      return { employeeToken: enterRole(call.serverState, account, id) };
    },
  },
};
