/*
 * Keeps employee invitations in the server state and serves the calls that list, show, accept and
 * refuse them. An invitation is looked up by its code. Answering one or listing the pending ones
 * also compares its mobile number with that of the caller's account. Accepting puts the prepared
 * employee record among the employees and its id among the account's roles, while refusing changes
 * just the status.
 */
import type { Invitation } from '../src/app/auth/invitation/records.ts';
import type { LoginUser } from '../src/app/core/session/records.ts';
import { Refusal, requireFields } from './area.ts';
import type { Area, Call } from './area.ts';
import { chineseNameOf } from './documents.ts';
import { corporations } from './people.ts';
import { accountOf, employees } from './session.ts';
import { part } from './server-state.ts';

/** An invitation, with the employee record that it creates when it is accepted. */
interface Prepared {
  mobile: string;
  /**
   * End of validity in milliseconds since 1970, comparable with `Date.now()`.
   */
  expires: number;
  status: Invitation['status'];
  /**
   * The number is stored masked already, because `toRecord` passes this object to the response
   * unchanged.
   */
  inviter: { name: string; mobile: string };
  employee: LoginUser;
}

const hour = 3_600_000;

const seed = (): Map<string, Prepared> => {
  const tang = {
    surnameCn: '唐',
    givenNameCn: '若宁',
    surnameEn: 'TANG',
    givenNameEn: 'RUONING',
    gender: 'Female',
    birthday: '1996-11-03',
    nationality: 'CN',
    mobile: '13900139000',
    rank: 'Normal',
    employeeDocs: [{ docType: 'IdCard', docNo: '420106199611032826', expiredDate: null }],
    employeeBookingConfig: { canBookingForOthers: false, canCreateNewEmployee: false, creditEnabled: true },
    confirmed: true,
  };
  // Both invitations carry the same mobile number, so one account can have two pending at once.
  // `structuredClone` gives each employee its own documents and booking settings; with shared
  // objects, a change to one employee would show in the other.
  return new Map([
    [
      'INV-HY-7Q2M',
      {
        mobile: tang.mobile,
        expires: Date.now() + 50 * hour,
        status: 'Pending',
        inviter: { name: '林知远', mobile: '138****8000' },
        employee: {
          ...structuredClone({ ...tang, ...corporations.manufacturer }),
          id: 'emp-tang-haiyue',
          code: 'HY03422',
          departmentId: 'dept-sales-east',
          departmentName: '华东销售中心',
        },
      },
    ],
    [
      'INV-LJ-4K9D',
      {
        mobile: tang.mobile,
        expires: Date.now() + 20 * hour,
        status: 'Pending',
        inviter: { name: '顾清扬', mobile: '136****2205' },
        employee: {
          ...structuredClone({ ...tang, ...corporations.financeBureau }),
          id: 'emp-tang-linjiang',
          code: 'LJ0131',
          departmentId: 'dept-budget',
          departmentName: '预算科',
        },
      },
    ],
  ]);
};
const invitations = part(seed);

/**
 * The response carries the gateway's own time next to the expiry time, so the time left can be
 * computed without the client's clock. Expiry is not written to `status`: an unanswered invitation
 * remains "Pending" here after it has run out.
 */
function toRecord(invitationCode: string, { expires, status, inviter, employee }: Prepared): Invitation {
  return {
    invitationCode,
    status,
    codeExpireTimestamp: expires,
    currentTimestamp: Date.now(),
    corpSummaryInfoDto: { corpName: employee.corpName ?? '' },
    inviterEmployeeInfoDto: inviter,
    inviteeEmployeeInfoDto: {
      employeeId: employee.id,
      name: chineseNameOf(employee),
      departmentName: employee.departmentName,
      mobile: employee.mobile,
      documents: employee.employeeDocs?.map(({ docType, docNo }) => ({ docType, docNo })),
    },
  };
}

function pendingOf(call: Call): Invitation[] {
  const { mobile } = accountOf(call);
  return [...invitations(call.serverState)]
    .filter(
      ([, entry]) => entry.mobile === mobile && entry.status === 'Pending' && entry.expires > Date.now(),
    )
    .map(([code, entry]) => toRecord(code, entry));
}

/**
 * An expired invitation is refused with 1307 whatever its status, so one that was accepted earlier
 * also gives 1307 once its time is over. Whether it belongs to the caller is checked in
 * `answerInvitation`.
 */
function find({ serverState, body }: Call<{ invitationCode: string }>): Prepared {
  requireFields(body, 'invitationCode');
  const entry = invitations(serverState).get(body.invitationCode);
  if (!entry) throw new Refusal(1306, '邀请不存在');
  if (entry.expires < Date.now()) throw new Refusal(1307, '邀请已过期');
  return entry;
}

/**
 * All checks come before the first change, so a refused call leaves the invitation, the employees
 * and the account as they were. Since `status` leaves "Pending" at the first answer, a second one
 * ends with 1309 and cannot add the role twice.
 */
function answerInvitation(call: Call<{ invitationCode: string }>, status: 'Accepted' | 'Refused'): void {
  const account = accountOf(call);
  const entry = find(call);
  if (entry.mobile !== account.mobile) throw new Refusal(1308, '该邀请不属于当前账号');
  if (entry.status !== 'Pending') throw new Refusal(1309, '该邀请已处理');
  entry.status = status;
  if (status === 'Refused') return;
  employees(call.serverState).set(entry.employee.id, entry.employee);
  account.roles.push(entry.employee.id);
}

/** These calls need no employee token: the invitation may give an account its first identity. */
export const invitationArea: Area = {
  open: {
    '/front/v1/employee/acceptInvitation': call => answerInvitation(call, 'Accepted'),
    '/front/v1/employee/refuseInvitation': call => answerInvitation(call, 'Refused'),
    '/front/v1/employee/fetchInvitation': (call: Call<{ invitationCode: string }>) =>
      toRecord(call.body.invitationCode, find(call)),
    '/front/v1/employee/batchFetchInvitation': ({
      serverState,
      body,
    }: Call<{ invitationCodes: string[] }>) => {
      requireFields(body, 'invitationCodes');
      // Unknown codes are dropped instead of failing the whole call: two codes of which one is
      // unknown give one record. Expired and answered invitations are included.
      return body.invitationCodes.flatMap(code => {
        const entry = invitations(serverState).get(code);
        return entry ? [toRecord(code, entry)] : [];
      });
    },
    '/front/v1/employee/getInvitationCodes': call => pendingOf(call).map(entry => entry.invitationCode),
    '/front/v1/employee/getPendingInvitations': pendingOf,
  },
};
