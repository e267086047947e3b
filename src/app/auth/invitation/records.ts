import type { ValueOf } from '@app/core/constants/value-of';

export const InvitationStatus = { Pending: 'Pending', Accepted: 'Accepted', Refused: 'Refused' } as const;
export type InvitationStatus = ValueOf<typeof InvitationStatus>;

/** An organisation invites a person to join; it has already created the employee record. */
export interface Invitation {
  invitationCode: string;
  status: InvitationStatus;
  /** Milliseconds, as a number or a text of digits. */
  codeExpireTimestamp: number | string;
  currentTimestamp: number | string;
  corpSummaryInfoDto?: { corpName: string };
  inviterEmployeeInfoDto?: { name: string; mobile: string };
  inviteeEmployeeInfoDto?: {
    employeeId: string;
    name: string;
    departmentName?: string;
    mobile?: string;
    documents?: { docType: string; docNo: string }[];
  };
}
