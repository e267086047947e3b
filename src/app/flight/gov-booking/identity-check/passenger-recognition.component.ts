import { Component, DestroyRef, OnInit, computed, inject, input, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { Observable, catchError, map, of, switchMap, timeout, timer } from 'rxjs';
import { isRefusal } from '@app/core/http/app-error';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { VerifyStatusPipe } from '@app/shared/format/pipes/verify-status.pipe';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { NoticeCardComponent } from '@app/shared/ui/alert-window/notice-card.component';
import { FlightBookingForGpHttpService } from '../flight-booking-for-gp-http.service';
import type { GpIdentityVerifyItem } from '../../shared/booking-records';
import { IdentityVerifyStatus } from '../../shared/flight-codes';
import { cardCheckRequest, checkLimitMs, type PersonToCheck } from './identity-check';

/**
 * The result of the card check for one passenger: undefined while it loads, null if the gateway returned
 * none.
 */
type Answer = GpIdentityVerifyItem | null | undefined;

/**
 * Checks the passengers' official cards one by one before an order is sent, and closes with a result for
 * each.
 */
@Component({
  selector: 'app-passenger-recognition',
  imports: [IonIcon, IonSpinner, NoticeCardComponent, VerifyStatusPipe],
  templateUrl: './passenger-recognition.component.html',
  styleUrl: './identity-check.scss',
  host: { class: 'mvr-overlay', '(click)': 'closeWithAnswers()' },
})
export class PassengerRecognitionComponent implements OnInit {
  readonly passengers = input<readonly PersonToCheck[]>([]);

  protected readonly answers = signal<readonly Answer[]>([]);
  protected readonly isComplete = computed(() => this.answers().every(answer => answer !== undefined));
  protected readonly summary = computed(() =>
    this.isComplete() && this.has('None') && !this.has('Failure') ? '已优先安排客服为您核验，请稍候' : '',
  );
  protected readonly button = computed(() => (this.has('Failure') ? '返回修改' : '我知道了'));

  private readonly http = inject(FlightBookingForGpHttpService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly window = inject(IonModalToken, { optional: true });
  private readonly close = injectCloseWindow();

  ngOnInit(): void {
    if (this.window) this.window.backdropDismiss = false;
    const people = this.passengers();
    this.answers.set(people.map(() => undefined));
    people.forEach((person, place) =>
      this.check(person, place)
        .pipe(takeUntilDestroyed(this.destroyRef))
        .subscribe(answer => this.take(answer, place)),
    );
  }

  protected closeWithAnswers(): void {
    if (this.isComplete()) void this.close(this.answers());
  }

  /**
   * Checks one passenger's official card, unless an earlier check has succeeded. The requests start about 1.5
   * seconds apart, in the order of the passengers, so that the gateway doesn't get them all at once.
   */
  private check(person: PersonToCheck, place: number): Observable<Answer> {
    const { verifyResult } = person;
    if (verifyResult?.verifyStatus === IdentityVerifyStatus.Success) {
      return timer(1500 * Math.random()).pipe(map(() => ({ ...cardCheckRequest(person), ...verifyResult })));
    }
    const request = cardCheckRequest(person);
    return timer(1500 * (place + Math.random())).pipe(
      switchMap(() =>
        this.http.recognition([request], undefined, skipErrorPopup()).pipe(timeout(checkLimitMs)),
      ),
      map(
        items => items?.find(item => item.docNo === person.docNo && item.docType === person.docType) ?? null,
      ),
      catchError(error => {
        // A lost response says nothing about the passenger's official card, so the result stays unknown.
        const verifyStatus = isRefusal(error) ? 'Failure' : 'None';
        return of({ ...request, verifyStatus } as const);
      }),
    );
  }

  private take(answer: Answer, place: number): void {
    this.answers.update(answers => answers.map((old, index) => (index === place ? answer : old)));
    if (this.isComplete() && !this.has('Failure') && !this.has('None')) {
      timer(1000)
        .pipe(takeUntilDestroyed(this.destroyRef))
        .subscribe(() => this.closeWithAnswers());
    }
  }

  private has(status: IdentityVerifyStatus): boolean {
    return this.answers().some(answer => answer?.verifyStatus === status);
  }
}
