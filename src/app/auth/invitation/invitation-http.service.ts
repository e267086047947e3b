import { Injectable } from '@angular/core';
import { endpoint, endpointGet } from '@app/core/http/endpoint';
import type { Invitation } from './records';

const base = '/front/v1/employee/';

@Injectable({ providedIn: 'root' })
export class InvitationHttpService {
  readonly acceptInvitations = endpoint<unknown, { invitationCode: string }>(`${base}acceptInvitation`);
  readonly refuseInvitations = endpoint<unknown, { invitationCode: string }>(`${base}refuseInvitation`);
  readonly fetchInvitation = endpoint<Invitation, { invitationCode: string }>(`${base}fetchInvitation`);
  readonly batchFetchInvitation = endpoint<Invitation[], { invitationCodes: string[] }>(
    `${base}batchFetchInvitation`,
  );
  /** Loads the codes of all invitations that were sent to the signed-in user's mobile number. */
  readonly getInvitationCodes = endpoint<string[]>(`${base}getInvitationCodes`);
  readonly getPendingInvitations = endpointGet<Invitation[]>(`${base}getPendingInvitations`);

  // Not used by the app, but offered by the gateway:
  readonly getInvitations = endpointGet<Invitation[]>(`${base}getInvitations`);
  readonly getInvitationStatus = endpoint(`${base}getInvitationStatus`);
  readonly sendInvitation = endpoint(`${base}sendInvitation`);
  readonly batchSendInvitation = endpoint(`${base}batchSendInvitation`);
}
