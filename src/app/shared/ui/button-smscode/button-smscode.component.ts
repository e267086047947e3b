/*
 * Sends the code on a tap, then shows the remaining seconds in the button. `send` opens a loading
 * overlay, takes the observable from one of the two inputs and subscribes to it. The emitted value
 * is the waiting time, which `startCountdown` turns into values of `count`; above 0, they disable
 * the button.
 */
import { Component, DestroyRef, ErrorHandler, inject, input, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonButton } from '@ionic/angular/ion-button';
import { Observable, Subscription, finalize } from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { AppError } from '@app/core/http/app-error';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { secondsLeft } from '../seconds-left';

type SendResult = number | null | undefined;

/**
 * A button that sends a verification code by text message. It stays disabled for some seconds afterwards.
 * If the page sends the code itself, use `SmsCodeButtonComponent` instead.
 */
@Component({
  selector: 'app-button-smscode',
  imports: [IonButton, ThrottleClickDirective],
  template: `
    <ion-button size="small" fill="clear" [disabled]="count() > 0" (throttleClick)="send()">
      {{ count() > 0 ? '发送验证码 ' + count() + 's' : '发送验证码' }}
    </ion-button>
  `,
  styles: `
    ion-button {
      --color: var(--mvr-primary-text);
      --border-width: 1px;
      --border-style: solid;
      --border-color: transparent;
      font-variant-numeric: tabular-nums;
    }
    ion-button[disabled] {
      --color: var(--mvr-text-2);
      --border-color: var(--mvr-text-3);
      opacity: 1;
    }
  `,
})
export class ButtonSmscodeComponent {
  readonly smsSend$ = input<Observable<SendResult> | null>();
  readonly getSmsSend = input<(() => Observable<SendResult>) | null>();

  protected readonly count = signal(0);

  private readonly loading = inject(LoadingService);
  private readonly toast = inject(ToastService);
  private readonly errors = inject(ErrorHandler);
  private readonly destroyRef = inject(DestroyRef);
  private countdown?: Subscription;

  async send(): Promise<void> {
    // The overlay has to exist before the subscription, because `finalize` dismisses it even if
    // sending ends at once.
    const overlay = await this.loading.showLoading('发送中', 0);
    // The ready-made observable takes precedence. The function is called anew for each tap, so it
    // can build a request from the current values. With neither input, only the overlay is closed.
    const sending = this.smsSend$() ?? this.getSmsSend()?.();
    if (!sending) return void overlay.dismiss();
    sending
      .pipe(
        finalize(() => void overlay.dismiss()),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({
        next: seconds => {
          void this.toast.show({ message: '验证码已发送' });
          // Null and undefined mean 60 seconds. A 0 is passed on as it is, because `??` doesn't
          // replace it.
          this.startCountdown(seconds ?? 60);
        },
        // No countdown starts, so the user can try again. An `AppError` is shown as an alert and
        // also goes to the error handler; other errors go only there.
        error: (error: unknown) => {
          if (error instanceof AppError) void error.presentAlert();
          this.errors.handleError(error);
        },
      });
  }

  private startCountdown(seconds: number): void {
    // If the source emits twice, the later value restarts the waiting time. Without this, two
    // countdowns would write to `count` in turn.
    this.countdown?.unsubscribe();
    this.countdown = secondsLeft(seconds)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(left => this.count.set(left));
  }
}
