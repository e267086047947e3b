/** The status of the authorisation for one traveller of an order, and its steps so far. */
interface Authorization {
  authorizeStatus?: string;
  authorizeHis?: readonly { status?: string | null; toAuditEmployees?: readonly { name: string }[] }[];
}

/** Returns "待 周予安 审批", or an empty text if the approvers are unknown. */
export const waitingFor = (names: string | undefined, step: string): string =>
  names ? `待 ${names} ${step}` : '';

/**
 * Returns the names of those who decide next on the traveller's authorisation. Empty if it doesn't wait for a
 * decision.
 */
export function authorizersOf({ authorizeStatus, authorizeHis = [] }: Authorization): string[] {
  if (authorizeStatus !== 'WaitAuthorize') return [];
  const open = authorizeHis.find(({ status }) => status === authorizeStatus);
  return open?.toAuditEmployees?.map(({ name }) => name) ?? [];
}

/** Returns a text such as "待 周予安 授权" for an order that waits for an authorisation, else an empty text. */
export function awaitedAuthorization(travellers: readonly (Authorization | undefined)[]): string {
  const waiting = travellers.filter(one => one?.authorizeStatus === 'WaitAuthorize').map(one => one!);
  if (!waiting.length) return '';
  return waitingFor([...new Set(waiting.flatMap(authorizersOf))].join('，'), '授权') || '待授权';
}

/** Whether an authorisation was requested: "None" and an empty text mean that it was not. */
export const isAuthorizationRequested = (authorizeStatus: string | undefined): boolean =>
  !!authorizeStatus && authorizeStatus !== 'None';

interface Approval {
  approvalNo?: string;
  approvalStatus?: string;
}

/**
 * The text for an order that waits for a travel approval, else empty. Travellers without an approval number
 * don't count, although they may have a status.
 */
export const awaitedApproval = (travellers: readonly Approval[]): string =>
  travellers.some(({ approvalNo, approvalStatus }) => approvalNo && approvalStatus === 'WaitApproval')
    ? '出差申请待审批'
    : '';
