import { Injectable, inject } from '@angular/core';
import { type Observable, from } from 'rxjs';
import { environment } from '../config/environment';
import { setConsent } from './consent';
import { PrivacyAcceptStatus, StorageService } from './storage.service';

/**
 * Stores whether the user has accepted the privacy policy. In browsers, this ends with the session: the next user
 * may sign in by a link, DingTalk or WeChat, which don't ask for it.
 */
@Injectable({ providedIn: 'root' })
export class PrivacyConsent {
  private readonly storage = inject(StorageService);
  private readonly isBrowser = environment.platform === 'web';

  constructor() {
    if (!this.isBrowser) return;
    this.storage.sessionChange$.subscribe(async () => {
      if (!(await this.storage.getAccountLoginCache())) this.answer(false);
    });
  }

  /** Reads the answer given at an earlier start. */
  restore(): void {
    const answer$: Observable<boolean | null | undefined> = this.isBrowser
      ? from(this.storage.getValue<boolean>(PrivacyAcceptStatus))
      : this.storage.getNativeItem<boolean>(PrivacyAcceptStatus);
    answer$.subscribe(isAgree => isAgree && setConsent(true));
  }

  answer(isAgree: boolean): void {
    if (this.isBrowser) void this.storage.saveValue(PrivacyAcceptStatus, isAgree);
    else this.storage.setNativeItem(PrivacyAcceptStatus, isAgree).subscribe();
    setConsent(isAgree);
  }
}
