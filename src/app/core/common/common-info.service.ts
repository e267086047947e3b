/*
 * Combines the signed-in user with a list of numbers that is requested once, when the service is
 * created. Each new user is looked up in that same list.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, ReplaySubject, catchError, combineLatest, map, of } from 'rxjs';
import { AuthService } from '../session/auth.service';
import { CommonHttpService } from './common-http.service';
import type { CorpServiceNumbers } from './records';
import { builtInServiceNumber } from './service-number';

@Injectable({ providedIn: 'root' })
export class CommonInfoService {
  private readonly user$ = inject(AuthService).loginUserInfo;
  /**
   * Replays the list to late subscribers. A failed request puts `undefined` here, because
   * `combineLatest` would otherwise never emit.
   */
  private readonly info$ = new ReplaySubject<CorpServiceNumbers | undefined>(1);

  constructor() {
    inject(CommonHttpService)
      .getCommonInfoAllCorpType()
      .pipe(catchError(() => of(undefined)))
      .subscribe(info => this.info$.next(info));
  }

  /**
   * Emits the customer-service number for the user's `corpType`. With `useDefault`, emits the built-in number
   * at once.
   */
  getServiceNumber(useDefault = false): Observable<string> {
    if (useDefault) return of(builtInServiceNumber);
    return combineLatest([this.user$, this.info$]).pipe(
      map(([user, info]) => {
        const own = info?.numbers?.find(entry => entry.corpType === user.corpConfig?.corpType);
        // `||` instead of `??`, so that an entry with an empty number also gives the built-in one.
        return own?.serviceNumber || builtInServiceNumber;
      }),
      catchError(() => of(builtInServiceNumber)),
    );
  }
}
