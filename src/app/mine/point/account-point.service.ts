import { Injectable, inject } from '@angular/core';
import { Observable, filter, tap } from 'rxjs';
import { takeUntilUserChange, userState } from '@app/core/session/user-state';
import { PointsHttpService } from './points-http.service';
import type { PointsAccountDetail } from './points-records';

/** Loads the points balance of the current identity and keeps it, but no page reads the kept value. */
@Injectable({ providedIn: 'root' })
export class AccountPointService {
  private readonly http = inject(PointsHttpService);
  private readonly takeUntilUserChange = takeUntilUserChange();
  private readonly detail = userState<PointsAccountDetail | undefined>(undefined);
  readonly accountPointDetail: Observable<PointsAccountDetail> = this.detail.pipe(filter(detail => !!detail));

  getAccountPoint(): Observable<PointsAccountDetail> {
    return this.http.getPointsAccountDetail().pipe(
      this.takeUntilUserChange(),
      tap(detail => this.detail.next(detail)),
    );
  }
}
