import { Injectable, inject } from '@angular/core';
import { Observable, ReplaySubject, tap } from 'rxjs';
import type { AccountBasicInfo } from '@app/core/session/records';
import { StorageService } from '@app/core/session/storage.service';
import { AccountInfoHttpService } from './account-info-http.service';

/** Keeps the latest record of the account, which outlives a change of identity. */
@Injectable({ providedIn: 'root' })
export class AccountService {
  private readonly http = inject(AccountInfoHttpService);
  private readonly storage = inject(StorageService);
  private readonly info = new ReplaySubject<AccountBasicInfo>(1);
  readonly accountInfo = this.info.asObservable();

  constructor() {
    void this.storage.getAccountBasicInfoCache().then(stored => {
      if (stored) this.info.next(stored);
    });
  }

  getAccountBasicInfo(): Observable<AccountBasicInfo> {
    return this.http.getAccountBasicInfo().pipe(
      tap(info => {
        this.info.next(info);
        void this.storage.cacheAccountBasicInfo(info);
      }),
    );
  }
}
