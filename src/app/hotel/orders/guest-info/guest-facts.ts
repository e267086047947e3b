/*
 * Builds the fact groups of one hotel guest: the general ones from `hotelGuestFacts`, then the
 * travel approval and the price overrun. Both local builders return an empty `facts` list when
 * they have nothing to show, and `orderGuestFacts` drops such groups.
 */
import { type FactGroup, hotelGuestFacts } from '@app/approval/authorization-details/persons/person-facts';
import { authorizersOf, isAuthorizationRequested, waitingFor } from '@app/approval/waiting-for';
import type { HotelOrderGuest } from '../../order-records';
import { violationTexts } from '../order-detail/order-rules';

function approvalGroup({ approvalInfo }: HotelOrderGuest): FactGroup {
  const { approvalNo, approvalStatus: status, approvalHis = [] } = approvalInfo ?? {};
  // With an approval number the group stays, even if the status is 'None'. Without any
  // `approvalInfo` both facts below are skipped, which also leaves the list empty.
  if (!approvalNo && status === 'None') return { facts: [] };
  // `open` is false, undefined or the first step still waiting. In the first two cases
  // `waitingFor` gets an empty name and the raw status is shown with its dictionary.
  const open = status === 'WaitApproval' && approvalHis.find(step => step.status === status);
  const waiting = waitingFor(open ? open.toAuditEmployeeNames : '', '审批');
  return {
    facts: [
      ...(approvalNo ? [{ label: '审批单号', value: approvalNo }] : []),
      ...(status
        ? [
            waiting
              ? { label: '审批状态', value: waiting }
              : { label: '审批状态', value: status, dictionary: 'ApprovalStatus' },
          ]
        : []),
    ],
  };
}

function overrunGroup({ overrun, dayInfos = [] }: HotelOrderGuest): FactGroup {
  // The overrun itself is not enough: its details appear only once an authorization has been
  // requested.
  if (!overrun || !isAuthorizationRequested(overrun.authorizeStatus)) return { facts: [] };
  // The names take the place of the status, so this fact needs no dictionary.
  const waiting = waitingFor(authorizersOf(overrun).join('，'), '授权');
  return {
    facts: [
      waiting
        ? { label: '授权状态', value: waiting }
        : { label: '授权状态', value: overrun.authorizeStatus, dictionary: 'OrderAuthorizeStatus' },
      ...(overrun.wasOver
        ? [
            { label: '超标信息', value: violationTexts(overrun, dayInfos.length).join('，') },
            { label: '超标原因', value: overrun.overPriceReasonText },
          ]
        : []),
    ],
  };
}

/**
 * The details of a guest. Hides the travel approval in `hotelGuestFacts`, because `approvalGroup` already
 * shows it, with the names of the approvers.
 */
export const orderGuestFacts = (guest: HotelOrderGuest): FactGroup[] => [
  ...hotelGuestFacts({ ...guest, approvalInfo: undefined }),
  ...[approvalGroup(guest), overrunGroup(guest)].filter(({ facts }) => facts.length),
];
