import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { ApiHttpClient } from '@app/core/http/api-http-client';
import type { Invitation } from './records';

const base = '/front/v1/employee/';

@Injectable({ providedIn: 'root' })
export class InvitationHttpService {
  private readonly http = inject(ApiHttpClient);

  acceptInvitations(body: { invitationCode: string }): Observable<unknown> {
    return this.http.post(`${base}acceptInvitation`, body);
  }
  refuseInvitations(body: { invitationCode: string }): Observable<unknown> {
    return this.http.post(`${base}refuseInvitation`, body);
  }
  fetchInvitation(body: { invitationCode: string }): Observable<Invitation> {
    return this.http.post(`${base}fetchInvitation`, body);
  }
  batchFetchInvitation(body: { invitationCodes: string[] }): Observable<Invitation[]> {
    return this.http.post(`${base}batchFetchInvitation`, body);
  }
  /** The codes addressed to the mobile number of the signed-in account. */
  getInvitationCodes(): Observable<string[]> {
    return this.http.post(`${base}getInvitationCodes`);
  }
  getPendingInvitations(): Observable<Invitation[]> {
    return this.http.get(`${base}getPendingInvitations`);
  }
  getInvitations(): Observable<Invitation[]> {
    return this.http.get(`${base}getInvitations`);
  }
  getInvitationStatus(body?: unknown): Observable<unknown> {
    return this.http.post(`${base}getInvitationStatus`, body);
  }
  sendInvitation(body?: unknown): Observable<unknown> {
    return this.http.post(`${base}sendInvitation`, body);
  }
  batchSendInvitation(body?: unknown): Observable<unknown> {
    return this.http.post(`${base}batchSendInvitation`, body);
  }
}
