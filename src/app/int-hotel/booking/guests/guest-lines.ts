import type { GuestLine } from '@app/hotel/booking/guest-list/guest-slot.component';
import type { TravelEmployee } from '@app/people/records';
import type { PolicyImplementMixed } from '@app/policy/policy-implement';

type Rules = Partial<Pick<PolicyImplementMixed, 'approvalRequired' | 'projectRequired'>>;

/** Who pays for the guest and what allows the stay, or that it has still to be told. */
export function guestLines(guest: TravelEmployee, policy: Rules): GuestLine[] {
  const { projectName, approvalNo } = guest;
  // Abroad only those need an application of whom the organisation says so.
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
