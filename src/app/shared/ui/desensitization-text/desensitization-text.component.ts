/*
 * Swaps a masked text for its decrypted value and back. The first tap sends the ciphertext to the
 * service. The answer is kept in the component, so later taps switch the view without a request.
 * What is kept belongs to one ciphertext: when that input changes, the value is dropped and the
 * masked text returns.
 */
import { Component, DestroyRef, computed, inject, input, linkedSignal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { eyeOffOutline, eyeOutline } from 'ionicons/icons';
import { finalize } from 'rxjs';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { DesensitizationHttpService } from '@app/shared/resources/desensitization-http.service';

/** Shows a masked personal value, such as a phone number. A tap on the eye icon reveals the full value. */
@Component({
  selector: 'desensitization-text',
  imports: [IonIcon, ThrottleClickDirective],
  template: `
    <span class="text">{{ shown() }}</span>
    @if (text() && cipherText()) {
      <button
        type="button"
        [attr.aria-label]="isRevealed() ? '隐藏' : '显示完整内容'"
        (throttleClick)="toggle()"
      >
        <ion-icon [name]="isRevealed() ? 'eye-outline' : 'eye-off-outline'" aria-hidden="true" />
      </button>
    }
  `,
  styles: `
    :host {
      display: inline-flex;
      align-items: center;
      max-width: 100%;
    }
    .text {
      min-width: 0;
      overflow: hidden;
      text-overflow: ellipsis;
      white-space: nowrap;
    }
    button {
      display: flex;
      flex: none;
      align-items: center;
      justify-content: center;
      width: 44px;
      height: 44px;
      /*
       * Negative margins: the large tap area must not make the row higher or move the icon away from the
       * row's end.
       */
      margin: -14px -14px -14px -8px;
      padding: 0;
      border: 0;
      background: none;
      color: var(--mvr-text-2);
      font-size: 16px;
    }
  `,
})
export class DesensitizationTextComponent {
  readonly text = input<string | null>();
  readonly cipherText = input<string | null>();

  // Hides the revealed value again when the component gets the data of another person.
  private readonly plainText = linkedSignal({ source: this.cipherText, computation: () => '' });
  protected readonly isRevealed = linkedSignal({ source: this.cipherText, computation: () => false });
  /**
   * A missing or empty text shows 未填写. The template then has no eye button either.
   */
  protected readonly shown = computed(() => (this.isRevealed() ? this.plainText() : this.text() || '未填写'));

  private readonly http = inject(DesensitizationHttpService);
  /**
   * `takeUntilDestroyed` needs this as an argument, because `toggle` runs outside an injection
   * context.
   */
  private readonly destroyRef = inject(DestroyRef);
  private readonly logger = getLogger('DesensitizationTextComponent');
  /**
   * The ciphertext whose request is running. Unlike a plain flag, it blocks a second tap for the
   * same value, but lets the next person's value be requested meanwhile.
   */
  private pendingCiphertext?: string;

  constructor() {
    addIcons({ eyeOffOutline, eyeOutline });
  }

  protected toggle(): void {
    if (this.plainText()) {
      this.isRevealed.update(isRevealed => !isRevealed);
      return;
    }
    const ciphertext = this.cipherText();
    if (!ciphertext || this.pendingCiphertext === ciphertext) return;
    this.pendingCiphertext = ciphertext;
    this.http
      .decrypt({ ciphertext })
      .pipe(
        finalize(() => {
          // If B was requested while A was still running, the end of A must not remove the mark of
          // B, or another tap would send B twice.
          if (this.pendingCiphertext === ciphertext) this.pendingCiphertext = undefined;
        }),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({
        next: plainText => {
          // The input may have changed during the request. Without this check, one person's value
          // would appear in the row of another.
          if (this.cipherText() !== ciphertext) return;
          this.plainText.set(plainText ?? '');
          this.isRevealed.update(isRevealed => !isRevealed);
        },
        // The masked text stays on screen, and the next tap can send the request again.
        error: (error: unknown) => BusinessErrorHandler.handleError(error, 'decrypt', this.logger),
      });
  }
}
