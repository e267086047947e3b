/*
 * Checks official cards with a single request while a progress bar runs, then shows the outcome
 * and hands the gateway's answers to the caller when the window closes. On start, two streams run
 * side by side and share the progress signal: a ticker that moves the bar, and the request, which
 * stores the answers, fills the bar and 700 ms later sets isComplete. Until isComplete is set,
 * attempts to close are ignored. An error or a timeout becomes an empty list of answers, so the
 * user can still leave the window.
 */
import { Component, DestroyRef, OnInit, computed, inject, input, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { catchError, concatMap, interval, map, of, takeWhile, tap, timeout, timer } from 'rxjs';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { NoticeCardComponent } from '@app/shared/ui/alert-window/notice-card.component';
import { FlightBookingForGpHttpService } from '../flight-booking-for-gp-http.service';
import type { GpIdentityVerifyItem } from '../../shared/booking-records';
import { cardCheckRequest, checkLimitMs, type PersonToCheck } from './identity-check';

interface Outcome {
  text: string;
  note?: string;
}
/**
 * The keys are values of verifyStatus. A status without an entry, such as "None", falls back to
 * noOutcome.
 */
const outcomes: Partial<Record<string, Outcome>> = {
  Success: { text: '通过' },
  Failure: { text: '核验未通过', note: '公务员身份核验失败，请检查姓名、证件及公务卡发卡行' },
  WaitVerify: { text: '信息人工审核中', note: '核验成功后即可支付' },
};
/**
 * Shown if the check of the official card returned no result: the card is checked again before the order is
 * sent.
 */
const noOutcome: Outcome = { text: '暂未核验', note: '提交订单时将再次核验' };

/**
 * Opens when the user saves a passenger in the passenger editor. Checks the passenger's official card and
 * closes with the results of the gateway.
 */
@Component({
  selector: 'app-bank-card-recognition',
  imports: [IonProgressBar, NoticeCardComponent],
  template: `
    <app-notice-card
      iconPath="assets/icon/gp-sk/recognition.svg"
      title="公务员身份核验"
      [showCloseButton]="isComplete()"
      [buttons]="isComplete() ? ['知道了'] : []"
      (closeClick)="closeWithAnswers()"
      (choose)="closeWithAnswers()"
    >
      <div class="message">
        乘机人"{{ names() }}"的身份{{ isComplete() ? outcome().text : '正在核验中' }}
        @if (isComplete() && outcome().note; as note) {
          <p>{{ note }}</p>
        }
      </div>
      @if (!isComplete()) {
        <p class="running" role="status">
          正在为您核验身份中，请耐心等待…
          <ion-progress-bar [value]="progress()" />
        </p>
      }
    </app-notice-card>
  `,
  styleUrl: './identity-check.scss',
  host: { class: 'mvr-overlay', '(click)': 'closeWithAnswers()' },
})
export class BankCardRecognitionComponent implements OnInit {
  readonly passengers = input<readonly PersonToCheck[]>([]);

  protected readonly isComplete = signal(false);
  /**
   * Runs from 0 to 1. The ticker writes 0.02 after 200 ms and at most 0.98 after 9.8 seconds,
   * because the value 1 ends it; only the end of the request writes 1.
   */
  protected readonly progress = signal(0);
  protected readonly names = computed(() =>
    this.passengers()
      .map(person => person.passengerName)
      .join(','),
  );
  private readonly answers = signal<readonly GpIdentityVerifyItem[]>([]);
  /**
   * Only the first answer decides the text, which suits checkCard, as it passes a single
   * passenger. With no answers the key is an empty string, which has no entry, so noOutcome is
   * shown.
   */
  protected readonly outcome = computed(() => outcomes[this.answers()[0]?.verifyStatus ?? ''] ?? noOutcome);

  private readonly http = inject(FlightBookingForGpHttpService);
  private readonly logger = getLogger('BankCardRecognitionComponent');
  private readonly destroyRef = inject(DestroyRef);
  private readonly window = inject(IonModalToken, { optional: true });
  private readonly close = injectCloseWindow();

  ngOnInit(): void {
    // A tap on the backdrop would dismiss the modal without answers, and checkCard would then
    // treat the passenger as not accepted.
    if (this.window) this.window.backdropDismiss = false;
    // The progress bar fills in ten seconds, then waits for the response.
    interval(200)
      .pipe(
        map(tick => (tick + 1) / 50),
        takeWhile(value => value < 1 && this.progress() < 1),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe(value => this.progress.set(value));
    // The timeout stands before catchError, so a response that takes longer than 30 seconds is
    // handled like a failed request.
    this.http
      .recognition(this.passengers().map(cardCheckRequest), undefined, skipErrorPopup())
      .pipe(
        timeout(checkLimitMs),
        catchError(error => {
          this.logger.warn('sendRequest', error);
          // Emitting an empty list instead of ending the stream lets the steps below run, so
          // isComplete is still set.
          return of([]);
        }),
        tap(answers => {
          this.answers.set(answers ?? []);
          // This also stops the ticker: at its next tick takeWhile sees that the progress is no
          // longer below 1, so the bar can't fall back.
          this.progress.set(1);
        }),
        concatMap(() => timer(700)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe(() => this.isComplete.set(true));
  }

  protected closeWithAnswers(): void {
    if (this.isComplete()) void this.close(this.answers());
  }
}
