/*
 * Runs two kinds of requests through the same steps: travel approvals, which are filed before a
 * trip, and authorisations for orders that break the policy. Both are stored as `Filed` entries,
 * which put the applicant and the auditor next to the sheet that the app sees. The handlers select
 * entries by these two ids, and a decision changes the stored sheet in place and completes its
 * history. Authorisations also depend on orders: they are read through `authorizations`, which
 * first cancels those of cancelled orders, and a decision goes back to the order through
 * `sheetDecided`.
 */
import type {
  ApprovalAuditRequest,
  ApprovalRoute,
  ApprovalSheet,
  AuthorizeAuditRequest,
  AuthorizeSheet,
  CreateApprovalRequest,
} from '../src/app/approval/records.ts';
import type { LoginUser } from '../src/app/core/session/records.ts';
import { filedByLin, filedInBureau, sentToLin } from './approval-seeds.ts';
import type { Trip } from './approval-seeds.ts';
import { Refusal, pageOf, requireFields } from './area.ts';
import type { Area, Call } from './area.ts';
import { seedAuthorizations } from './authorization-seeds.ts';
import { clock, day, moment } from './clock.ts';
import { chineseNameOf } from './documents.ts';
import type { OrderSheet } from './orders/stages.ts';
import { allOrders, sheetDecided } from './orders/orders.ts';
import { policyOf } from './policy.ts';
import { cityNamed } from './resources/cities.ts';
import { employeeOf } from './session.ts';
import { part } from './server-state.ts';
import type { ServerState } from './server-state.ts';

/** A travel approval or an authorisation, with its applicant and the auditor, who decides about it. */
interface Filed<Sheet> {
  /**
   * Employee id, like `auditor`. The two ids decide who may view, cancel or decide.
   */
  applicant: string;
  /** Employee id of the auditor, who decides about the request and always has a demo account. */
  auditor: string;
  auditorName: string;
  sheet: Sheet;
}

interface Auditor {
  auditor: string;
  auditorName: string;
}
/**
 * The same person has one entry for each organisation, because the auditor is compared with the
 * employee id in use. Signed in as `emp-lin-haiyue`, 林知远 therefore doesn't get the requests that
 * wait for `emp-lin-linjiang`.
 */
const lin = { auditor: 'emp-lin-haiyue', auditorName: '林知远' };
const linInBureau = { auditor: 'emp-lin-linjiang', auditorName: '林知远' };
const he = { auditor: 'emp-he-haiyue', auditorName: '何景行' };
/**
 * Builds the id from the organisation, so `shenIn('audit')` gives `emp-shen-audit`. An employee
 * with this id must exist, or nobody can decide about the request.
 */
const shenIn = (organisation: string): Auditor => ({
  auditor: `emp-shen-${organisation}`,
  auditorName: '沈嘉禾',
});
const shen = shenIn('haiyue');
/**
 * The employees who decide about travel approvals and authorisations, by organisation. New requests go to the
 * first one. The first one's own requests go to the second. All of them have demo accounts.
 */
const auditors: Record<string, Auditor[] | undefined> = {
  'corp-haiyue': [lin, he, shen],
  'corp-linjiang': [linInBureau, shenIn('linjiang')],
  'corp-audit': [shenIn('audit'), { auditor: 'emp-gu-audit', auditorName: '顾清扬' }],
  'corp-lanqi': [shenIn('lanqi'), { auditor: 'emp-ye-lanqi', auditorName: '叶知秋' }],
  'corp-hengzhun': [shenIn('hengzhun'), { auditor: 'emp-lu-hengzhun', auditorName: '陆明远' }],
};
/** Returns the auditor for a user's request. Auditors can't decide about their own requests. */
function auditorFor({ id, corpId }: LoginUser): Auditor {
  // Takes the first auditor who isn't the applicant. In `corp-haiyue`, a request of 周予安 goes to
  // 林知远, and one of 林知远 goes to 何景行. An organisation without an entry, or with the applicant as
  // its sole auditor, ends in the refusal.
  const found = auditors[corpId]?.find(({ auditor }) => auditor !== id);
  if (!found) throw new Refusal(2105, '贵单位未开通审批');
  return found;
}

/**
 * Means of transport that aren't listed here allow hotels only, through the default in
 * `withBookingRules`.
 */
const productsOf: Record<string, string[] | undefined> = {
  飞机: ['Flight', 'IntFlight', 'Hotel', 'IntHotel'],
  火车: ['Train', 'Hotel'],
};
/**
 * Accepts a city with or without the final 市: `上海市` and `上海` give the same code. A name that
 * `cityNamed` lacks gives undefined, and the leg is kept without a code.
 */
const cityCode = (name: string): string | undefined => cityNamed.get(name.trim().replace(/市$/, ''))?.code;

/**
 * Adds the products that may be booked for this leg of the trip (they depend on the means of transport) and
 * the codes of its cities.
 */
const withBookingRules = (leg: ApprovalRoute): ApprovalRoute => ({
  ...leg,
  allowedProductTypes: productsOf[leg.transport ?? ''] ?? ['Hotel'],
  innerCityCodeOfTravelFrom: cityCode(leg.travelFrom),
  innerCityCodeOfTravelDestination: cityCode(leg.travelDestination),
});

/**
 * Turns a short demo trip into a full sheet. The number consists of `SP`, the digits of the
 * request date and the last three digits of the id, so trip 20418 gets a number that ends in 418.
 * The history has two entries: the request itself, with status null, and the present state. The
 * second one names a deciding employee and a time only if the trip is decided.
 */
function approval(trip: Trip, by: { auditor: string; auditorName: string }): Filed<ApprovalSheet> {
  const status = trip.status ?? 'WaitApproval';
  return {
    applicant: trip.employeeId,
    ...by,
    sheet: {
      id: trip.id,
      approvalNo: `SP${day(trip.created).replaceAll('-', '')}${trip.id.slice(-3)}`,
      status,
      employees: trip.names.map(name => ({ name })),
      travellers: [{ employeeId: trip.employeeId }],
      travelReason: trip.reason,
      routes: trip.legs.map(([travelFrom, travelDestination, start, end, transport]) =>
        withBookingRules({
          travelFrom,
          travelDestination,
          travelDateStart: day(start),
          travelDateEnd: day(end),
          transport,
        }),
      ),
      memo: trip.memo ?? '',
      createTime: moment(trip.created),
      approvalHis: [
        { status: null, auditEmployeeName: trip.names[0], auditDate: moment(trip.created) },
        {
          status,
          toAuditEmployeeNames: by.auditorName,
          ...(status !== 'WaitApproval' && {
            auditEmployeeName: by.auditorName,
            auditDate: moment(trip.created, '15:42:00'),
          }),
        },
      ],
    },
  };
}

/**
 * Requests of 林知远 go to 沈嘉禾 here, because auditors can't decide about their own. `createApproval`
 * adds to this same list, so `part` must return the same array for a server state each time.
 */
const approvals = part(() => [
  ...sentToLin().map(trip => approval(trip, lin)),
  ...filedByLin().map(trip => approval(trip, shen)),
  ...filedInBureau().map(trip => approval(trip, linInBureau)),
]);

const filedAuthorizations = part(serverState =>
  seedAuthorizations(serverState).map(({ auditorId, applicant, sheet }): Filed<AuthorizeSheet> => {
    // The auditor of each seed must be in the list for `corp-haiyue`. Otherwise `by` is undefined,
    // and reading its name throws while the list is built.
    const by = auditors['corp-haiyue']!.find(({ auditor }) => auditor === auditorId)!;
    // A decided sheet names who decided, with the time of the request as the time of the decision.
    // A waiting one names who still has to decide.
    const isDecided = sheet.status !== 'WaitAuthorize';
    const decision = isDecided
      ? { auditEmployee: { name: by.auditorName }, auditTime: sheet.createTime }
      : { toAuditEmployees: [{ name: by.auditorName }] };
    return {
      applicant: applicant.id,
      ...by,
      sheet: {
        ...sheet,
        authorizeHis: [
          { status: null, submitEmployee: { name: chineseNameOf(applicant) }, auditTime: sheet.createTime },
          { status: sheet.status, ...decision },
        ],
      },
    };
  }),
);

/**
 * Returns all authorisations. Before that, it cancels those of cancelled orders, because they no longer need
 * a decision.
 */
function authorizations(serverState: ServerState): Filed<AuthorizeSheet>[] {
  const all = filedAuthorizations(serverState);
  // Collects the ids of cancelled sheets from the orders, which keep their own status for each
  // sheet. A set makes the lookup in the loop below quick.
  const givenUp = new Set(
    allOrders(serverState).flatMap(order =>
      order.sheets.filter(({ status }) => status === 'Cancelled').map(({ id }) => id),
    ),
  );
  for (const { sheet } of all) {
    // Only waiting sheets change, so a decision that was made before the cancellation stays. It
    // also makes repeated calls harmless: a sheet cancelled once is skipped next time and gets no
    // second history entry.
    if (sheet.status !== 'WaitAuthorize' || !givenUp.has(sheet.id)) continue;
    sheet.status = 'Cancelled';
    sheet.canAudit = false;
    // Replaces the waiting entry and keeps the others, so the history shows the request and then
    // the cancellation.
    sheet.authorizeHis = [
      ...(sheet.authorizeHis ?? []).filter(entry => entry.status !== 'WaitAuthorize'),
      { status: 'Cancelled', auditTime: clock() },
    ];
  }
  return all;
}

/** The history of an order's authorisation: the decisions so far, and the auditor who still has to decide. */
export const authorizeHistoryOf = (serverState: ServerState, { sheets }: { sheets: readonly OrderSheet[] }) =>
  authorizations(serverState).find(({ sheet }) => sheet.id === sheets[0]?.id)?.sheet.authorizeHis;

/** Requests the authorisation of an order that breaks the policy. */
export function fileAuthorization(
  serverState: ServerState,
  applicant: LoginUser,
  content: Omit<AuthorizeSheet, 'id' | 'status'>,
): OrderSheet {
  // Comes first, because it throws if nobody can decide. Then nothing has been stored yet.
  const by = auditorFor(applicant);
  // Counts on from the length of the list, so 12 stored authorisations give the id 50312. The ids
  // stay different only while no entry is removed from the list.
  const id = String(50300 + authorizations(serverState).length);
  authorizations(serverState).push({
    applicant: applicant.id,
    ...by,
    sheet: {
      ...content,
      id,
      status: 'WaitAuthorize',
      canAudit: true,
      authorizeHis: [
        { status: null, submitEmployee: { name: chineseNameOf(applicant) }, auditTime: clock() },
        { status: 'WaitAuthorize', toAuditEmployees: [{ name: by.auditorName }] },
      ],
    },
  });
  // The order keeps this short record. Its id links the two: `authorizeHistoryOf` finds the full
  // sheet by the id of the order's first record.
  return { id, auditorId: by.auditor, status: 'WaitAuthorize' };
}

/**
 * Compares the times as text, so they all need the same format, with the year first. `sort`
 * changes the array that it gets; `sheets` passes the new array from `filter`, so the stored order
 * remains.
 */
const byNewest = <T extends { sheet: { createTime?: string } }>(entries: T[]): T[] =>
  entries.sort((a, b) => (b.sheet.createTime ?? '').localeCompare(a.sheet.createTime ?? ''));

interface Paging {
  pageNumber?: number;
  pageSize?: number;
}
/**
 * Selects, sorts and then cuts out the page, in this order, so that page 1 has the newest of all
 * matching entries. Only the inner sheets go to the app; the ids of applicant and auditor stay
 * behind.
 */
function sheets<T extends { status: string; createTime?: string }>(
  all: Filed<T>[],
  body: Paging,
  wanted: (entry: Filed<T>) => boolean,
) {
  return pageOf(
    byNewest(all.filter(wanted)).map(entry => entry.sheet),
    body,
  );
}

/**
 * Finds an entry by id, whoever it belongs to, so callers must test the user's rights themselves.
 * The comparison is strict: the id has to be text.
 */
function find<T extends { id: string }>(all: Filed<T>[], id: string): Filed<T> {
  const entry = all.find(({ sheet }) => sheet.id === id);
  if (!entry) throw new Refusal(2101, '单据不存在');
  return entry;
}

/** Finds a travel approval or authorisation. Refuses users who are neither its applicant nor its auditor. */
function findMine<T extends { id: string }>(all: Filed<T>[], call: Call<object>, id: string): Filed<T> {
  const entry = find(all, id);
  // Uses the employee id and not the account, so a user must have chosen the right identity to see
  // the sheet.
  const mayView = [entry.applicant, entry.auditor].includes(employeeOf(call).id);
  if (!mayView) throw new Refusal(2102, '您没有权限查看该单据');
  return entry;
}

/** Finds a travel approval or authorisation that the user may decide about now, and refuses all others. */
function findToAudit<T extends { id: string; status: string }>(
  all: Filed<T>[],
  call: Call<object>,
  id: string,
): T {
  // Tests existence, then the auditor, then the status, so a stranger isn't told whether a sheet
  // is decided. The result is the stored sheet and not a copy: callers record the decision by
  // changing it.
  const { auditor, sheet } = find(all, id);
  if (auditor !== employeeOf(call).id) throw new Refusal(2102, '您没有权限处理该单据');
  if (!sheet.status.startsWith('Wait')) throw new Refusal(2103, '该单据已处理，请刷新后查看');
  return sheet;
}

/**
 * Gives two tests for the signed-in employee: whether they filed an entry, and whether they decide
 * about it. `auditorFor` keeps the two apart for new requests.
 */
const ownershipOf = (call: Call<object>) => {
  const { id } = employeeOf(call);
  return {
    filed: (entry: { applicant: string }): boolean => entry.applicant === id,
    toAudit: (entry: { auditor: string }): boolean => entry.auditor === id,
  };
};
/**
 * Covers both `WaitApproval` and `WaitAuthorize`. A new status that starts with `Wait` would count
 * as undecided, too.
 */
const waits = (entry: { sheet: { status: string } }): boolean => entry.sheet.status.startsWith('Wait');

function createApproval(call: Call<CreateApprovalRequest>): void {
  const { body } = call;
  requireFields(
    body,
    'travelReason',
    'travelFrom',
    'travelDestination',
    'travelDateStart',
    'travelDateEnd',
    'transport',
  );
  // Tested apart from the required fields, because an empty list of travellers must be refused as
  // well as a missing one.
  if (!body.employees?.length) throw new Refusal(98, '请选择出差人');
  // Compares the dates as text, which works for dates written as year, month and day with leading
  // zeros. A trip that ends on the day it starts is allowed.
  if (body.travelDateEnd < body.travelDateStart) throw new Refusal(2104, '结束日期不能早于开始日期');
  const applicant = employeeOf(call);
  // Travellers come in two shapes: with `name` and `employeeId`, or like a login user with `id`
  // and separate names. The sheet below takes whichever is present.
  const travellers = body.employees as (Partial<LoginUser> & { employeeId?: string; name?: string })[];
  const by = auditorFor(applicant);
  // With the 71 demo approvals, the first new one gets the id 20571 and a number that ends in 571.
  // As with authorisations, this needs a list that only grows.
  const id = String(20500 + approvals(call.serverState).length);
  approvals(call.serverState).push({
    applicant: applicant.id,
    ...by,
    sheet: {
      id,
      approvalNo: `SP${clock().slice(0, 10).replaceAll('-', '')}${id.slice(-3)}`,
      status: 'WaitApproval',
      employees: travellers.map(person => ({ name: person.name ?? chineseNameOf(person) })),
      travellers: travellers.map(person => ({ employeeId: person.employeeId || person.id || '' })),
      travelReason: body.travelReason,
      routes: [
        withBookingRules({
          travelFrom: body.travelFrom,
          travelDestination: body.travelDestination,
          travelDateStart: body.travelDateStart,
          travelDateEnd: body.travelDateEnd,
          transport: body.transport,
        }),
      ],
      memo: body.memo,
      createTime: clock(),
      approvalHis: [
        { status: null, auditEmployeeName: chineseNameOf(applicant), auditDate: clock() },
        { status: 'WaitApproval', toAuditEmployeeNames: by.auditorName },
      ],
    },
  });
}

/**
 * Whether `id` belongs to the travel approval with this number. For a number that the user has typed, or that
 * came with a link login, the app sends the number as id, too.
 */
export function isMatchingApproval(
  serverState: ServerState,
  id: string | null | undefined,
  approvalNo: string | null | undefined,
): boolean {
  // A booking without any approval has neither value, and that counts as a match. If just one of
  // them is given, it doesn't.
  if (!id || !approvalNo) return !id && !approvalNo;
  // `String` lets an id that was sent as a number equal the stored text.
  const isIt = ({ sheet }: Filed<ApprovalSheet>) =>
    sheet.approvalNo === approvalNo && sheet.id === String(id);
  // Where the app sent the number as id, the two are equal and no stored approval is needed. So
  // numbers from the organisation's own system are accepted as well.
  return id === approvalNo || approvals(serverState).some(isIt);
}

/**
 * The travel approval of a traveller with its current status. An approval that this gateway doesn't know
 * comes from the organisation's own system and counts as passed.
 */
export function travelApprovalOf(serverState: ServerState, approvalNo?: string | null) {
  if (!approvalNo) return undefined;
  const sheet = approvals(serverState).find(entry => entry.sheet.approvalNo === approvalNo)?.sheet;
  // Leaves out the entry of the request itself, whose status is null, and keeps just the status
  // and the auditors' names of the others. It stays undefined for an approval that isn't stored
  // here.
  const approvalHis = sheet?.approvalHis?.flatMap(({ status, toAuditEmployeeNames }) =>
    status ? { status, toAuditEmployeeNames } : [],
  );
  return { approvalNo, approvalStatus: sheet?.status ?? 'Passed', approvalHis };
}

/**
 * The statuses in which a travel approval can be used for a booking. For trains and international flights the
 * approval must have passed.
 */
function usableStatuses(call: Call<object>, bizType: string): string[] {
  // The policy may demand a passed approval for all products. Without that, a `Flight` can be
  // booked while the approval waits, but a `Train` can't.
  const required = policyOf(call).approvalPolicy?.approvalStatusRequireInCreateOrder;
  const needsPassed = required === 'Passed' || bizType === 'Train' || bizType === 'IntFlight';
  return needsPassed ? ['Passed'] : ['Passed', 'WaitApproval'];
}

/**
 * Closes an approval as passed, rejected or cancelled. The new entry takes the place of the
 * waiting one, so a history of request and waiting becomes request and decision. It doesn't test
 * the present status, so callers must make sure that the approval still waits.
 */
function settleApproval(sheet: ApprovalSheet, status: ApprovalSheet['status'], name: string): void {
  sheet.status = status;
  sheet.approvalHis = [
    ...(sheet.approvalHis ?? []).filter(entry => entry.status !== 'WaitApproval'),
    { status, auditEmployeeName: name, toAuditEmployeeNames: name, auditDate: clock() },
  ];
}

const approvalPath = '/front/v1/approval/';
const authorizePath = '/front/v1/authorize/';

export const approvalArea: Area = {
  signedIn: {
    // Counts what waits for this user's decision, not what the user has requested. Reading through
    // `authorizations` keeps sheets of cancelled orders out of the number.
    [`${approvalPath}getApprovalAndAuthorizeToAuditNumber`]: call => {
      const count = (all: Filed<{ status: string }>[]) =>
        all.filter(entry => ownershipOf(call).toAudit(entry) && waits(entry)).length;
      return {
        approvalToAuditNum: count(approvals(call.serverState)),
        authorizeToAuditNum: count(authorizations(call.serverState)),
      };
    },
    // `waitingAudited` chooses between the two halves of the auditor's list: true gives the
    // waiting approvals and false the settled ones. If it is missing, it equals neither, and the
    // list is empty.
    [`${approvalPath}getApprovalToAuditPageList`]: (call: Call<Paging & { waitingAudited: boolean }>) =>
      sheets(
        approvals(call.serverState),
        call.body,
        entry => ownershipOf(call).toAudit(entry) && waits(entry) === call.body.waitingAudited,
      ),
    // Without a list of statuses, the user gets all their own requests. An empty list is
    // different: no status is in it, so nothing matches.
    [`${approvalPath}getApprovalPageList`]: (call: Call<Paging & { approvalStatusList?: string[] }>) =>
      sheets(
        approvals(call.serverState),
        call.body,
        entry =>
          ownershipOf(call).filed(entry) &&
          (call.body.approvalStatusList?.includes(entry.sheet.status) ?? true),
      ),
    // Offers the approvals that fit a booking. It goes by the traveller in the request and not by
    // the signed-in user, so it also works for somebody who books for a colleague.
    [`${approvalPath}getApprovalPageListForOrder`]: (
      call: Call<Paging & { bizType: string; employeeId: string; startDate: string }>,
    ) => {
      const { bizType, employeeId, startDate } = call.body;
      requireFields(call.body, 'bizType', 'employeeId');
      const statuses = usableStatuses(call, bizType);
      return sheets(approvals(call.serverState), call.body, ({ sheet }) => {
        // One leg must both allow the product and end on the start date or later; two legs can't
        // share these conditions. A leg that ends on the 13th covers a start on the 13th, but not
        // on the 14th. Its first day isn't compared. Without a start date, today is used.
        const covers = sheet.routes?.some(
          ({ allowedProductTypes, travelDateEnd }) =>
            allowedProductTypes?.includes(bizType) && travelDateEnd >= (startDate || clock()).slice(0, 10),
        );
        const travels = sheet.travellers?.some(traveller => traveller.employeeId === employeeId);
        return statuses.includes(sheet.status) && !!covers && !!travels;
      });
    },
    [`${approvalPath}getApprovalDetail`]: call => {
      requireFields(call.query, 'approvalId');
      const entry = findMine(approvals(call.serverState), call, call.query['approvalId']);
      const ownership = ownershipOf(call);
      // True for the applicant, too, while the approval waits: they can't decide, but they can
      // still cancel it. `auditApproval` and `cancelApproval` test the exact right again.
      const canBeAudited = waits(entry) && (ownership.toAudit(entry) || ownership.filed(entry));
      return { ...entry.sheet, operation: { canBeAudited } };
    },
    [`${approvalPath}auditApproval`]: (call: Call<ApprovalAuditRequest>) => {
      requireFields(call.body, 'approvalId', 'auditPassed', 'auditSource');
      const sheet = findToAudit(approvals(call.serverState), call, call.body.approvalId);
      settleApproval(sheet, call.body.auditPassed ? 'Passed' : 'Rejected', chineseNameOf(employeeOf(call)));
    },
    // Only the applicant may cancel, so neither `findMine` nor `findToAudit` fits: both let the
    // auditor through. As with a decision, the approval must still wait.
    [`${approvalPath}cancelApproval`]: call => {
      requireFields(call.query, 'approvalId');
      const entry = find(approvals(call.serverState), call.query['approvalId']);
      if (!ownershipOf(call).filed(entry)) throw new Refusal(2102, '您没有权限处理该单据');
      if (!waits(entry)) throw new Refusal(2103, '该单据已处理，请刷新后查看');
      settleApproval(entry.sheet, 'Cancelled', chineseNameOf(employeeOf(call)));
    },
    [`${approvalPath}createApprovalRequest`]: createApproval,

    [`${authorizePath}getAuthorizeSheetToAuditPageList`]: (
      call: Call<Paging & { authorizeSheetHandleStatus: string }>,
    ) => {
      // Any other value than `WaitHandle` gives the sheets that are no longer waiting, including
      // cancelled ones.
      const waiting = call.body.authorizeSheetHandleStatus === 'WaitHandle';
      return sheets(
        authorizations(call.serverState),
        call.body,
        entry => ownershipOf(call).toAudit(entry) && waits(entry) === waiting,
      );
    },
    [`${authorizePath}getAuthorizeSheetPageList`]: (call: Call<Paging & { authorizeStatus?: string[] }>) =>
      sheets(
        authorizations(call.serverState),
        call.body,
        entry =>
          ownershipOf(call).filed(entry) && (call.body.authorizeStatus?.includes(entry.sheet.status) ?? true),
      ),
    [`${authorizePath}getAuthorizeSheet`]: call => {
      requireFields(call.query, 'id');
      const entry = findMine(authorizations(call.serverState), call, call.query['id']);
      // Works out `canAudit` for the user who asks and puts it over the stored value, which
      // doesn't depend on the viewer. The applicant of a waiting sheet therefore gets false. The
      // spread makes a new object, so the stored sheet keeps its own value.
      return { ...entry.sheet, canAudit: waits(entry) && ownershipOf(call).toAudit(entry) };
    },
    [`${authorizePath}auditAuthorizeSheet`]: (call: Call<AuthorizeAuditRequest>) => {
      requireFields(call.body, 'authorizeSheetId', 'auditPassed', 'auditSource');
      // Reading through `authorizations` matters here: if the order was cancelled in the meantime,
      // its sheet no longer waits, and the decision is refused.
      const sheet = findToAudit(authorizations(call.serverState), call, call.body.authorizeSheetId);
      sheet.status = call.body.auditPassed ? 'Passed' : 'Rejected';
      sheet.canAudit = false;
      // The order has its own record of the sheet with a separate status, so it must be told the
      // result. Without this call, the sheet would be decided while the order still waited.
      sheetDecided(call.serverState, sheet.orderId, sheet.id, call.body.auditPassed);
      // Replaces the waiting entry, as `settleApproval` does for travel approvals. Authorisations
      // need their own code, because their history entries have other fields, such as
      // `auditEmployee` with a name inside.
      sheet.authorizeHis = [
        ...(sheet.authorizeHis ?? []).filter(entry => entry.status !== 'WaitAuthorize'),
        {
          status: sheet.status,
          auditEmployee: { name: chineseNameOf(employeeOf(call)) },
          auditTime: clock(),
        },
      ];
    },
  },
};
