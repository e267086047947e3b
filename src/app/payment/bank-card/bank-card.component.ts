import { Component, afterNextRender, inject, viewChild } from '@angular/core';
import { FormControl } from '@angular/forms';
import { EMPTY, type Observable, catchError, map } from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import { isBusinessError } from '@app/core/http/app-error';
import { isSameId } from '@app/core/navigation/same-id';
import { required } from '@app/shared/format/forms/blanks';
import { FormValidationUtils } from '@app/shared/format/forms/form-utils';
import { cardNoText } from '@app/shared/format/text-masks';
import { CardFieldComponent } from '../card-field.component';
import { CustomerBankCardHttpService } from '../customer-bankcard-http.service';
import { PaySheetService } from '../pay-sheet.service';
import { PaymentHttpService } from '../payment-http.service';
import type { PayingCard } from '../records';

const alreadySaved = 8;

/** The form in which the user types the number of a new bank card. The gateway returns its bank and type. */
@Component({
  selector: 'app-bank-card',
  imports: [CardFieldComponent],
  template: `
    <app-card-field
      name="银行卡号"
      placeholder="请输入银行卡号进行智能识别"
      autocomplete="cc-number"
      [format]="grouped"
      [control]="cardNo"
    />
  `,
  styles: `
    :host {
      display: block;
      padding: 4px 16px 12px;
    }
  `,
})
export class BankCardComponent {
  private readonly http = inject(PaymentHttpService);
  private readonly cards = inject(CustomerBankCardHttpService);
  private readonly sheet = inject(PaySheetService);
  private readonly loading = inject(LoadingService);

  protected readonly cardNo = new FormControl('', { nonNullable: true, validators: required });
  protected readonly grouped = (typed: string) => cardNoText(typed);

  private readonly field = viewChild.required(CardFieldComponent);

  constructor() {
    afterNextRender(() => void this.field().focus());
  }

  validate(): boolean {
    return FormValidationUtils.validate(this.cardNo);
  }

  /**
   * Emits the card with the typed number. The gateway refuses a card that the user has already saved; the app
   * then takes it from the saved cards. After any other error, shows a message and emits nothing.
   */
  onQueryCardNo(): Observable<PayingCard | undefined> {
    const cardNo = this.cardNo.value.replace(/\s/g, '');
    const card$ = this.http
      .queryCardInfo({ paymentChannelTab: 'Bill99', cardNo })
      .pipe(catchError((error: unknown) => this.findSaved(error)));
    return this.loading.cover('卡片信息查询中...', card$).pipe(
      catchError((error: unknown) => {
        this.sheet.showBusinessError(error);
        return EMPTY;
      }),
    );
  }

  private findSaved(error: unknown): Observable<PayingCard | undefined> {
    const isSaved = isBusinessError(error) && error.code === alreadySaved;
    if (!isSaved) throw error;
    return this.cards
      .search()
      .pipe(map(cards => cards?.find(({ cardId }) => isSameId(cardId, error.message))));
  }
}
