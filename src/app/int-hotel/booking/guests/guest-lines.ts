import type { GuestLine } from '@app/hotel/booking/guest-list/guest-slot.component';
import type { TravelEmployee } from '@app/people/records';
import type { PolicyImplementMixed } from '@app/policy/policy-implement';

type Rules = Partial<Pick<PolicyImplementMixed, 'approvalRequired' | 'projectRequired'>>;

/** Project and travel approval of a guest, or a note that they are required and missing. */
export function guestLines(guest: TravelEmployee, policy: Rules): GuestLine[] {
  const { projectName, approvalNo } = guest;
  // Employees on the whitelist need no travel approval. If the gateway doesn't send whether a guest is on the
  // whitelist, the guest needs none, either.
  const needsApproval = policy.approvalRequired && guest.inApprovalWhiteList === false;
  const lines: (GuestLine | false | undefined)[] = [
    projectName
      ? { text: `关联项目: ${projectName}` }
      : policy.projectRequired && { text: '请选择关联项目', isMissing: true },
    approvalNo
      ? { text: `审批单号: ${approvalNo}` }
      : needsApproval && { text: '请选择审批单号', isMissing: true },
  ];
  return lines.filter(line => !!line);
}
