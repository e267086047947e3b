import { Injectable, inject } from '@angular/core';
import { BehaviorSubject, Observable, filter, takeUntil, tap } from 'rxjs';
import { StorageService } from '@app/core/session/storage.service';
import { PointsAccountDetail, PointsHttpService } from './points-http.service';

/** Keeps the latest points of the identity in use. */
@Injectable({ providedIn: 'root' })
export class AccountPointService {
  private readonly http = inject(PointsHttpService);
  private readonly sessionChange$ = inject(StorageService).sessionChange$;
  private readonly detail = new BehaviorSubject<PointsAccountDetail | undefined>(undefined);
  readonly accountPointDetail: Observable<PointsAccountDetail> = this.detail.pipe(filter(detail => !!detail));

  constructor() {
    this.sessionChange$.subscribe(() => this.detail.next(undefined));
  }

  getAccountPoint(): Observable<PointsAccountDetail> {
    return this.http.getPointsAccountDetail().pipe(
      takeUntil(this.sessionChange$),
      tap(detail => this.detail.next(detail)),
    );
  }
}
