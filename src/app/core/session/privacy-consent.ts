import { Injectable, inject } from '@angular/core';
import { type Observable, from } from 'rxjs';
import { environment } from '../config/environment';
import { setConsent } from './consent';
import { PrivacyAcceptStatus, StorageService } from './storage.service';

/** Stores whether the user has accepted the privacy policy. */
@Injectable({ providedIn: 'root' })
export class PrivacyConsent {
  private readonly storage = inject(StorageService);
  private readonly isBrowser = environment.platform === 'web';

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
