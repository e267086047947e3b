import type { ValueOf } from '@app/core/constants/value-of';

export const InvitationStatus = { Pending: 'Pending', Accepted: 'Accepted', Refused: 'Refused' } as const;
export type InvitationStatus = ValueOf<typeof InvitationStatus>;

/** An invitation to join an organisation, which has already created an employee record for the person. */
export interface Invitation {
  invitationCode: string;
  status: InvitationStatus;
  /** Time at which the invitation expires, in milliseconds. A number or a text of digits. */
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
