import { Injectable, inject } from '@angular/core';
import { PrivacyAcceptStatus, StorageService } from './storage.service';

let give: () => void;
/** Settles once the user has accepted the privacy policy. Before that nobody is counted, and no phone identified. */
export const consentGiven = new Promise<void>(done => (give = done));

@Injectable({ providedIn: 'root' })
export class PrivacyConsent {
  private readonly storage = inject(StorageService);

  /** The answer that was given at an earlier start. */
  restore(): void {
    this.storage.getNativeItem<boolean>(PrivacyAcceptStatus).subscribe(isAgree => isAgree && give());
  }

  answer(isAgree: boolean): void {
    this.storage.setNativeItem(PrivacyAcceptStatus, isAgree).subscribe();
    if (isAgree) give();
  }
}
