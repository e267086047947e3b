import { Injectable, inject } from '@angular/core';
import { Observable, catchError, firstValueFrom, of, tap, timeout } from 'rxjs';
import type { LinkLoginRecord } from '@app/approval/records';
import { isRefusal } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { gpQuendarLoginDataKey } from '@app/core/constants';
import { MapLoadService } from '@app/core/location/map-load.service';
import { AuthService } from '@app/core/session/auth.service';
import { PageDataService } from '@app/core/session/page-data.service';
import type { LoginUser } from '@app/core/session/records';
import { StorageService } from '@app/core/session/storage.service';

/**
 * Starts the session of a user who opens a login link. The link contains an employee token, but no account
 * token, which users get when they sign in themselves.
 */
@Injectable({ providedIn: 'root' })
export class LinkSessionService {
  private readonly storage = inject(StorageService);
  private readonly auth = inject(AuthService);
  private readonly pageData = inject(PageDataService);
  private readonly map = inject(MapLoadService);
  private readonly logger = getLogger('LinkSessionService');

  storeSession(employeeToken: string): Promise<void> {
    return this.storage.cacheAccountLoginResult({ accountToken: '', employeeToken });
  }

  /**
   * Loads the employee of the link. Returns undefined if that fails; `showRefusal` then gets the gateway's
   * error message, if there is one.
   */
  loadEmployee(showRefusal: (reason: string) => void): Promise<LoginUser | undefined> {
    const user$ = this.auth.currentUser().pipe(
      tap({
        error: (error: unknown) => {
          if (isRefusal(error)) showRefusal(error.message);
        },
      }),
    );
    return this.orNothing(user$);
  }

  /**
   * Loads the map script. If that fails, the sign-in continues, and `TabsPageComponent` tries again later.
   */
  async loadMap(): Promise<void> {
    await this.orNothing(this.map.h5LoadMapScript(), 3000);
  }

  /** Makes the employee the signed-in user, then stores the data from the login link. */
  async publish(
    user: LoginUser,
    isTokenLogin: boolean,
    employeeToken: string,
    record?: LinkLoginRecord,
  ): Promise<void> {
    this.auth.isTokenLogin = isTokenLogin;
    this.auth.updateEmployeeInfo(user);
    if (record) await firstValueFrom(this.pageData.set(gpQuendarLoginDataKey + employeeToken, record));
  }

  /**
   * Returns the first value of a request, or undefined if it fails or takes longer than `limit` milliseconds.
   */
  orNothing<T>(source: Observable<T>, limit = 60_000): Promise<T | undefined> {
    return firstValueFrom(
      source.pipe(
        timeout({ first: limit }),
        catchError((error: unknown) => {
          this.logger.warn('orNothing', error);
          return of(undefined);
        }),
      ),
      { defaultValue: undefined },
    );
  }
}
