import { Injectable } from '@angular/core';
import { Observable, Subject } from 'rxjs';

/** Emits when the user has accepted or refused an invitation, so that open pages reload. */
@Injectable({ providedIn: 'root' })
export class InvitationRefreshService {
  private readonly refresh = new Subject<void>();

  refreshInvitations(): void {
    this.refresh.next();
  }

  watchRefresh(): Observable<void> {
    return this.refresh.asObservable();
  }
}
