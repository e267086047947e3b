import { Component, DestroyRef, OnInit, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { firstValueFrom } from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { AppError } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { secondsLeft } from '@app/shared/ui/seconds-left';
import type { TrainBookingPassenger } from '../../booking-records';
import { IdentityVerificationHttpService } from '../identity-verification-http.service';
import type { PassengerVerification } from '../rail-account-records';
import { UnverifiedCardComponent } from './unverified-card.component';

export interface UnverifiedOptions {
  unverifiedPassengers: readonly PassengerVerification[];
  /** All passengers of the order, including those whose phone numbers are verified. */
  passengers: TrainBookingPassenger[];
  onVerified?: () => void;
}

/**
 * To verify their phone numbers, the passengers send a code to the railways by text message. They have this
 * many seconds for it.
 */
const validSeconds = 1800;
const twoDigits = (value: number) => String(value).padStart(2, '0');

/**
 * Asks passengers to send a code to the railways by text message, which verifies their phone numbers. Closes
 * with `verified` when all numbers are verified. The tickets can be bought only after that.
 */
@Component({
  selector: 'app-train-unverified',
  imports: [UnverifiedCardComponent],
  template: `
    <app-unverified-card [instructions]="instructions()" (leave)="close()" (done)="refresh()">
      <p role="timer">
        验证码有效倒计时：
        <b>{{ countdown() }}</b>
      </p>
    </app-unverified-card>
  `,
  styles: `
    p {
      margin: 0;
      padding: 12px 24px;
      font-size: 13px;
    }
    b {
      color: var(--mvr-danger-text);
      font-variant-numeric: tabular-nums;
    }
  `,
  host: { class: 'mvr-overlay' },
})
export class TrainUnverifiedComponent implements OnInit {
  readonly options = input.required<UnverifiedOptions>();

  private readonly http = inject(IdentityVerificationHttpService);
  private readonly loading = inject(LoadingService);
  private readonly toast = inject(ToastService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly logger = getLogger('TrainUnverifiedComponent');
  protected readonly close = injectCloseWindow();

  private readonly waiting = linkedSignal(() => this.options().unverifiedPassengers);
  protected readonly instructions = computed(() =>
    this.waiting().map(({ passengerName, mobile = '', captcha = '' }) => ({
      text: `请乘车人“${passengerName}”使用手机号 ${mobile} 发送验证码“${captcha}”至 12306，验证码 30 分钟内有效。`,
      marked: [passengerName, mobile, captcha],
    })),
  );
  protected readonly countdown = signal('');
  private isBusy = false;

  ngOnInit(): void {
    secondsLeft(validSeconds)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(left => {
        if (left) this.countdown.set(`${twoDigits(Math.floor(left / 60))}分${twoDigits(left % 60)}秒`);
        else void this.refresh();
      });
  }

  /**
   * Called when the user says that the passengers have sent their codes to the railways by text message, and
   * when the time for sending them is up. If all phone numbers are verified now, closes the modal, and the
   * booking continues. A second tap is ignored, because it could send the order twice.
   */
  protected async refresh(): Promise<void> {
    if (this.isBusy) return;
    this.isBusy = true;
    const { passengers, onVerified } = this.options();
    try {
      const answer = await firstValueFrom(
        this.loading.cover('正在刷新...', this.http.queryMobileVerifyResult({ passengers })),
      );
      const failed = (answer?.passengers ?? []).filter(({ mobileStatus }) => mobileStatus === 'failed');
      if (failed.length) {
        const numbers = failed.map(({ mobile }) => mobile);
        this.waiting.update(list => list.filter(({ mobile }) => numbers.includes(mobile)));
        const names = this.waiting().map(({ passengerName }) => passengerName);
        void this.toast.showToast(`${names.join('、')}核验未通过`);
      } else if (!this.destroyRef.destroyed) {
        await this.close({ verified: true });
        onVerified?.();
      }
    } catch (error) {
      this.logger.warn('refresh', error);
      if (error instanceof AppError) void this.toast.showToast(error.message);
    } finally {
      this.isBusy = false;
    }
  }
}
