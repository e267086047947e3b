import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { IonInput } from '@ionic/angular/ion-input';
import { EMPTY, type Observable, catchError, defer, finalize, map, switchMap } from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import { AppError, ErrorType } from '@app/core/http/app-error';
import { FormValidationUtils } from '@app/shared/format/forms/form-utils';
import { ErrorTipPipe } from '@app/shared/format/pipes/error-tip.pipe';
import { cardNoText } from '@app/shared/format/text-masks';
import { injectFormView } from '@app/shared/ui/form-view';
import { CustomerBankCardHttpService } from '../customer-bankcard-http.service';
import { PaySheetService } from '../pay-sheet.service';
import { PaymentHttpService } from '../payment-http.service';
import type { PayingCard } from '../records';

const alreadySaved = 8;

/** The number of a new bank card, from which the gateway tells its bank and kind. */
@Component({
  selector: 'app-bank-card',
  imports: [ErrorTipPipe, IonInput, ReactiveFormsModule],
  template: `
    <div class="field">
      <ion-input
        aria-label="银行卡号"
        placeholder="请输入银行卡号进行智能识别"
        inputmode="numeric"
        autocomplete="cc-number"
        [formControl]="cardNo"
      />
    </div>
    <p class="error" aria-live="polite">{{ cardNo.errors | errorTip: cardNo }}</p>
  `,
  styleUrl: '../card-fields.scss',
})
export class BankCardComponent {
  private readonly http = inject(PaymentHttpService);
  private readonly cards = inject(CustomerBankCardHttpService);
  private readonly sheet = inject(PaySheetService);
  private readonly loading = inject(LoadingService);

  protected readonly cardNo = new FormControl('', { nonNullable: true, validators: Validators.required });

  constructor() {
    this.cardNo.valueChanges.pipe(takeUntilDestroyed()).subscribe(typed => {
      const grouped = cardNoText(typed);
      if (grouped !== typed) this.cardNo.setValue(grouped, { emitEvent: false });
    });
    injectFormView(this.cardNo);
  }

  validate(): boolean {
    return FormValidationUtils.validate(this.cardNo);
  }

  /** The card to pay with; ends without one when it isn't known. */
  onQueryCardNo(): Observable<PayingCard | undefined> {
    const cardNo = this.cardNo.value.replace(/\s/g, '');
    return defer(() => this.loading.show({ message: '卡片信息查询中...' })).pipe(
      switchMap(() => this.http.queryCardInfo({ paymentChannelTab: 'Bill99', cardNo })),
      catchError((error: unknown) => this.findSaved(error)),
      catchError((error: unknown) => {
        this.sheet.tell(error);
        return EMPTY;
      }),
      finalize(() => void this.loading.dismiss()),
    );
  }

  private findSaved(error: unknown): Observable<PayingCard | undefined> {
    const isSaved =
      error instanceof AppError && error.errorType === ErrorType.business && error.code === alreadySaved;
    if (!isSaved) throw error;
    return this.cards.search().pipe(map(cards => cards.find(({ cardId }) => cardId === error.message)));
  }
}
