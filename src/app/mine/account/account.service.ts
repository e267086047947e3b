/*
 * Shares one account record among its subscribers, fed first by the stored copy and then by each
 * response of the gateway. A change of account clears the record and cancels requests under way.
 */
import { Injectable, inject } from '@angular/core';
import { BehaviorSubject, Observable, filter, takeUntil, tap } from 'rxjs';
import type { AccountBasicInfo } from '@app/core/session/records';
import { StorageService } from '@app/core/session/storage.service';
import { AccountInfoHttpService } from './account-info-http.service';

/** Keeps the latest record of the account, which outlives a change of identity. */
@Injectable({ providedIn: 'root' })
export class AccountService {
  private readonly http = inject(AccountInfoHttpService);
  private readonly storage = inject(StorageService);
  private readonly accountChanged$ = this.storage.sessionChange$.pipe(filter(change => change === 'account'));
  private readonly info = new BehaviorSubject<AccountBasicInfo | undefined>(undefined);
  readonly accountInfo: Observable<AccountBasicInfo> = this.info.pipe(filter(info => !!info));

  constructor() {
    // True until the account first changes. The stored copy is read asynchronously and may belong
    // to the previous account if it arrives after that.
    let isFirst = true;
    this.accountChanged$.subscribe(() => {
      isFirst = false;
      // Open pages drop what they show; later ones wait for the next account's record.
      if (this.info.value) this.info.next({});
      // `accountInfo` filters this out, so new subscribers get nothing until the next record.
      this.info.next(undefined);
    });
    void this.storage.getAccountBasicInfoCache().then(stored => {
      // A response that came in sooner is newer than the stored copy and must not be overwritten.
      if (stored && isFirst && !this.info.value) this.info.next(stored);
    });
  }

  /**
   * If the account changes before the response, the result completes without a value, and nothing
   * is emitted or stored.
   */
  getAccountBasicInfo(): Observable<AccountBasicInfo> {
    return this.http.getAccountBasicInfo().pipe(
      takeUntil(this.accountChanged$),
      tap(info => {
        this.info.next(info);
        void this.storage.cacheAccountBasicInfo(info);
      }),
    );
  }
}
