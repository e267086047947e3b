/*
 * Shows one of two agreements and passes the user's decision on twice: to `PrivacyConsent`, which
 * is shared, and to the opener as the result of the window.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { PrivacyConsent } from '@app/core/session/privacy-consent';
import { privacyPolicy } from '@app/shared/ui/statement/privacy-policy';
import { serviceAgreement } from '@app/shared/ui/statement/service-agreement';
import { developerName } from '@app/shared/ui/statement/statement-text';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';

/** Modal with the text of an agreement. Closes with `{ isAgree }` when the user accepts or declines. */
@Component({
  selector: 'app-privacy-policy-modal',
  imports: [IonButton, ThrottleClickDirective],
  templateUrl: './privacy-policy-modal.component.html',
  styleUrl: './privacy-policy-modal.component.scss',
})
export class PrivacyPolicyModalComponent {
  private readonly consent = inject(PrivacyConsent);

  /**
   * Selects the text only; the handling of the answer is the same for both types.
   */
  readonly policyType = input<'privacy' | 'service'>('privacy');

  /**
   * Computed from the input signal, so the text follows if the opener sets the type after
   * creation.
   */
  protected readonly text = computed(() =>
    this.policyType() === 'privacy' ? privacyPolicy : serviceAgreement,
  );
  protected readonly developerName = developerName;
  protected readonly close = injectCloseWindow();

  protected answer(isAgree: boolean): void {
    // Comes before closing, so the decision has been handed over when the opener gets its result.
    // A refusal is passed on as well.
    this.consent.answer(isAgree);
    void this.close({ isAgree });
  }
}
