import { Injectable, inject } from '@angular/core';
import { StorageKeys } from '@app/core/constants/storage-keys';
import { ToastService } from '@app/core/feedback/toast.service';
import { getLogger } from '@app/core/logging/logger';
import { errorReport } from '@app/core/reporting/error-report';
import { AuthService } from '@app/core/session/auth.service';
import type { AccountLoginResult } from '@app/core/session/records';
import { StorageService } from '@app/core/session/storage.service';

/** Stores the new session after a sign-in. Used by all sign-in and registration pages. */
@Injectable({ providedIn: 'root' })
export class SessionStartService {
  private readonly auth = inject(AuthService);
  private readonly storage = inject(StorageService);
  private readonly toast = inject(ToastService);
  private readonly logger = getLogger('SessionStartService');

  /** Stores the session. If the device can't store it, shows a toast and returns false. */
  async storeSession(result: AccountLoginResult, isPasswordLogin?: boolean): Promise<boolean> {
    // When this session has expired, DingTalk might sign in another employee.
    this.auth.dingtalkCorpId = undefined;
    try {
      await this.storage.cacheAccountLoginResult(result);
      if (isPasswordLogin !== undefined) await this.storage.saveValue(StorageKeys.loginType, isPasswordLogin);
      await this.storage.saveValue(StorageKeys.tabMode, 'Login');
      return true;
    } catch (error) {
      this.logger.warn('storeSession', error);
      await this.storage.clear().catch(() => undefined);
      void this.toast.show({ message: '本地保存失败，请重试' });
      errorReport.captureException(error);
      return false;
    }
  }
}
