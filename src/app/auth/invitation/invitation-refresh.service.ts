import { Injectable } from '@angular/core';
import { Observable, Subject } from 'rxjs';

/** Tells open pages that an invitation has been answered. */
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
