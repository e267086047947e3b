import { Injectable } from '@angular/core';
import { Subject } from 'rxjs';

/** Emits when the itinerary or approval tab is about to open, so that it reloads its list. */
@Injectable({ providedIn: 'root' })
export class TabChangeService {
  private readonly routeList = new Subject<void>();
  private readonly approvalList = new Subject<void>();
  readonly refreshRouteList$ = this.routeList.asObservable();
  readonly refreshApprovalList$ = this.approvalList.asObservable();

  refreshRouteList(): void {
    this.routeList.next();
  }

  refreshApprovalList(): void {
    this.approvalList.next();
  }
}
