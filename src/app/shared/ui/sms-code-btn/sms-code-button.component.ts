import {
  Component,
  DestroyRef,
  booleanAttribute,
  computed,
  effect,
  inject,
  input,
  linkedSignal,
  output,
  signal,
  untracked,
} from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { Subscription, skip } from 'rxjs';
import type { VerificationCodeResult } from '@app/auth/verification-code-result';
import { AppRegex } from '@app/core/constants/patterns';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { secondsLeft } from '../seconds-left';

/**
 * A button for requesting a verification code. The page sends the request and passes the result as
 * `codeResult`. The button is then disabled for the number of seconds that the result contains.
 */
@Component({
  selector: 'app-sms-code-btn',
  imports: [IonButton, ThrottleClickDirective],
  template: `
    <ion-button size="small" fill="clear" [disabled]="isDisabled()" (throttleClick)="request()">
      {{ text() }}
    </ion-button>
  `,
  styles: `
    ion-button {
      --color: var(--mvr-primary-text);
      font-variant-numeric: tabular-nums;
    }
    ion-button[disabled] {
      opacity: 0.5;
    }
  `,
})
export class SmsCodeButtonComponent {
  readonly disabled = input(false, { transform: booleanAttribute });
  readonly account = input<string | null>('');
  readonly codeResult = input<VerificationCodeResult | null>();
  readonly send = output<void>();

  protected readonly text = signal('发送验证码');
  /**
   * At first, the page decides with `disabled` whether the button is blocked. After a countdown, `reset`
   * blocks it if the mobile number is missing or invalid, and otherwise unblocks it.
   */
  private readonly isBlocked = linkedSignal(() => this.disabled());
  private readonly isWaiting = signal(false);
  private readonly isCountingDown = signal(false);
  protected readonly isDisabled = computed(
    () => this.isBlocked() || this.isWaiting() || this.isCountingDown(),
  );

  private count?: Subscription;

  constructor() {
    effect(() => {
      const result = this.codeResult();
      if (result) untracked(() => this.start(result.coolDownTime ?? 0));
    });
    inject(DestroyRef).onDestroy(() => this.count?.unsubscribe());
  }

  protected request(): void {
    this.isWaiting.set(true);
    this.send.emit();
  }

  private start(seconds: number): void {
    this.count?.unsubscribe();
    if (seconds <= 0) return this.reset();
    this.isCountingDown.set(true);
    // By design, the button keeps its old text, such as "发送验证码", for the first second. Then the
    // countdown starts with the full number of seconds, such as 60. `left` is already 59 by then, so 1 is
    // added.
    this.count = secondsLeft(seconds)
      .pipe(skip(1))
      .subscribe(left => (left ? this.text.set(`${left + 1}秒后重新发送`) : this.reset()));
  }

  private reset(): void {
    this.isBlocked.set(!AppRegex.mobile.test(this.account() ?? ''));
    this.isWaiting.set(false);
    this.isCountingDown.set(false);
    this.text.set('重新获取验证码');
  }
}
