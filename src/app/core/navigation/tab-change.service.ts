import { Injectable } from '@angular/core';
import { Subject } from 'rxjs';

/** Tells the itinerary and approval tabs that they are about to be shown. */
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
