import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationStart, Router } from '@angular/router';
import { StorageKeys } from '@app/core/constants/storage-keys';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { showLoadFailure } from '@app/core/feedback/reload-offer';
import { ToastService } from '@app/core/feedback/toast.service';
import { PrivacyConsent } from '@app/core/session/privacy-consent';
import { StorageService } from '@app/core/session/storage.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';

/** Checkbox "I accept the agreements" on the sign-in and registration pages, which require it. */
@Component({
  selector: 'app-consent-line',
  imports: [ThrottleClickDirective],
  template: `
    <button
      class="mvr-plain-button"
      type="button"
      role="checkbox"
      [attr.aria-checked]="isAgree()"
      (click)="toggle()"
    >
      <img [src]="'assets/icon/common/checkbox_' + (isAgree() ? 'checked' : 'unchecked') + '.svg'" alt="" />
      阅读并同意澄岚商旅
    </button>
    <button class="mvr-plain-button link" type="button" (throttleClick)="open('service')">《服务协议》</button
    >和
    <button class="mvr-plain-button link" type="button" (throttleClick)="open('privacy')">
      《隐私政策》
    </button>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      justify-content: center;
      padding-bottom: calc(4px + var(--mvr-safe-bottom));
      background: transparent;
      color: var(--mvr-text-2);
      font-size: 12px;
      white-space: nowrap;
    }
    :host(:first-child) {
      box-shadow: none;
    }
    .mvr-plain-button {
      display: flex;
      align-items: center;
      padding: 0;
    }
    .link {
      color: var(--mvr-primary-text);
    }
    img {
      width: 18px;
      height: 18px;
      margin-right: 6px;
    }
  `,
})
export class ConsentLineComponent {
  private readonly storage = inject(StorageService);
  private readonly consent = inject(PrivacyConsent);
  private readonly popWindow = inject(PopWindowService);
  private readonly toast = inject(ToastService);

  protected readonly isAgree = signal(false);

  /**
   * Number of navigations since the page was opened. If it grows while the modal with an agreement is
   * loading, the user has left the page, and the modal must not open.
   */
  private navigationCount = 0;

  constructor() {
    inject(Router)
      .events.pipe(takeUntilDestroyed())
      .subscribe(event => {
        if (event instanceof NavigationStart) this.navigationCount++;
      });
    void this.storage.getValue<boolean>(StorageKeys.agreedOnce).then(hasAgreed => {
      if (hasAgreed !== true && !this.navigationCount) void this.open('privacy');
    });
  }

  /** Returns true if the user has accepted the agreements. Otherwise shows a toast and returns false. */
  check(): boolean {
    if (this.isAgree()) {
      // A late response about an expired login may have ended the consent since the user ticked the box.
      this.consent.answer(true);
    } else {
      void this.toast.show({ message: '请先同意《服务协议》和《隐私政策》', position: 'middle' });
    }
    return this.isAgree();
  }

  protected toggle(): void {
    this.isAgree.update(agreed => !agreed);
    this.consent.answer(this.isAgree());
  }

  protected async open(policyType: 'privacy' | 'service'): Promise<void> {
    const before = this.navigationCount;
    const code = await import('./privacy-policy-modal/privacy-policy-modal.component').catch(
      (error: unknown) => String(error),
    );
    if (this.navigationCount !== before) return;
    if (typeof code === 'string') return showLoadFailure(code);
    const { data } = await this.popWindow.show<{ isAgree: boolean }>({
      component: code.PrivacyPolicyModalComponent,
      componentProps: { policyType },
      cssClass: ['custom-modal', 'privacy-policy-modal'],
    });
    if (!data) return;
    this.isAgree.set(data.isAgree);
    if (data.isAgree) void this.storage.saveValue(StorageKeys.agreedOnce, true);
  }
}
