/*
 * Keeps the list of banks and finds a bank's Chinese name by its `bin`. Loading, storing and
 * version checks come from the base class, which calls `getResourceByHttp` for a download.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, map } from 'rxjs';
import { ResourceCacheKeys } from '@app/core/constants/cache-keys';
import { BasicResourceService } from './basic-resource.service';
import type { BankRecord } from './records';
import { VerifyIdentityBankHttpService } from './verify-identity-bank-http.service';
import type { BankList } from './verify-identity-bank-http.service';

@Injectable({ providedIn: 'root' })
export class BankResourceService extends BasicResourceService<BankList> {
  private readonly http = inject(VerifyIdentityBankHttpService);
  readonly resourceName = 'bank';
  readonly cacheKey = ResourceCacheKeys.bank;

  getResourceByHttp(): Observable<BankList> {
    return this.http.getAll();
  }

  getAllBanks(): Observable<BankRecord[]> {
    return this.listOf('banks');
  }

  /**
   * Emits an empty text if no bank matches. The whole `bin` must be equal, so a longer number that
   * merely starts with it finds nothing.
   */
  getBankCnName(bin: string): Observable<string> {
    return this.getAllBanks().pipe(map(banks => banks.find(bank => bank.bin === bin)?.nameCn ?? ''));
  }
}
