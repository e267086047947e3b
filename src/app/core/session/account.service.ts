import { Injectable, inject } from '@angular/core';
import { BehaviorSubject, Observable, defer, filter, of, tap } from 'rxjs';
import type { RequestOptions } from '@app/core/http/api-http-client';
import type { AccountBasicInfo } from '@app/core/session/records';
import { StorageService } from '@app/core/session/storage.service';
import { onUserChange, takeUntilUserChange } from '@app/core/session/user-state';
import { AccountInfoHttpService } from '@app/mine/account/account-info-http.service';

/** The signed-in account. It stays the same when the user switches between its identities. */
@Injectable({ providedIn: 'root' })
export class AccountService {
  private readonly http = inject(AccountInfoHttpService);
  private readonly storage = inject(StorageService);
  private readonly takeUntilUserChange = takeUntilUserChange('account');
  private readonly info = new BehaviorSubject<AccountBasicInfo | undefined>(undefined);
  readonly accountInfo: Observable<AccountBasicInfo> = this.info.pipe(filter(info => !!info));

  constructor() {
    let isFirst = true;
    onUserChange(() => {
      isFirst = false;
      // Open pages get an empty record, so that they no longer show the last account. `undefined` then makes
      // new subscribers wait for the next account.
      if (this.info.value) this.info.next({});
      this.info.next(undefined);
    }, 'account');
    void this.storage.getAccountBasicInfoCache().then(stored => {
      if (stored && isFirst && !this.info.value) this.info.next(stored);
    });
  }

  /** Emits the account's record. Requests it only if it isn't known yet. */
  getKnownAccountInfo(): Observable<AccountBasicInfo> {
    return defer(() => (this.info.value?.mobile ? of(this.info.value) : this.getAccountBasicInfo()));
  }

  getAccountBasicInfo(options?: RequestOptions): Observable<AccountBasicInfo> {
    return this.http.getAccountBasicInfo(undefined, options).pipe(
      this.takeUntilUserChange(),
      tap(info => {
        this.info.next(info);
        void this.storage.cacheAccountBasicInfo(info);
      }),
    );
  }
}
