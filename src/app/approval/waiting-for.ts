/** What an order tells of the authorisation that one of its travellers needs. */
interface Authorization {
  authorizeStatus?: string;
  authorizeHis?: readonly { status?: string | null; toAuditEmployees?: readonly { name: string }[] }[];
}

/** "待 周予安 审批", or nothing while nobody is known to decide. */
export const waitingFor = (names: string | undefined, step: string): string =>
  names ? `待 ${names} ${step}` : '';

/** Who has to authorise what now waits for it. */
export function authorizersOf({ authorizeStatus, authorizeHis = [] }: Authorization): string[] {
  if (authorizeStatus !== 'WaitAuthorize') return [];
  const open = authorizeHis.find(({ status }) => status === authorizeStatus);
  return open?.toAuditEmployees?.map(({ name }) => name) ?? [];
}

/** Whom an order waits for; empty when it waits for no authorisation. */
export function awaitedAuthorization(travellers: readonly (Authorization | undefined)[]): string {
  const waiting = travellers.filter(one => one?.authorizeStatus === 'WaitAuthorize').map(one => one!);
  if (!waiting.length) return '';
  return waitingFor([...new Set(waiting.flatMap(authorizersOf))].join('，'), '授权') || '待授权';
}

/** Whether an authorisation was asked for: "None" and an empty text say that it wasn't. */
export const isAuthorizationAsked = (authorizeStatus: string | undefined): boolean =>
  !!authorizeStatus && authorizeStatus !== 'None';

interface Approval {
  approvalNo?: string;
  approvalStatus?: string;
}

/** For an order that waits for its travel approval. A traveller without one may carry a status, too. */
export const awaitedApproval = (travellers: readonly Approval[]): string =>
  travellers.some(({ approvalNo, approvalStatus }) => approvalNo && approvalStatus === 'WaitApproval')
    ? '出差申请待审批'
    : '';
