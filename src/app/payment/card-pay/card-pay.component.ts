/*
 * Collects the card holder's data, requests an SMS code through a pre-payment, and pays with that
 * code. `ngOnInit` fills the form, `onSmsSend` stores the gateway's answer in `prePayResult`, and
 * `onPay` takes its ids from there. `validate` ties these steps together: the code field keeps an
 * error until the stored answer holds both a prepay id and a card id. A saved card takes a shorter
 * path, in which the form is disabled and none of its fields are sent.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, type OnInit, inject, input, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { ModalController } from '@app/core/feedback/overlay-controllers';
import { type Subscription, firstValueFrom } from 'rxjs';
import { CardType, PaymentResultStatus } from '@app/core/constants';
import { LoadingService } from '@app/core/feedback/loading.service';
import { failureKindOf } from '@app/core/http/app-error';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { StorageService } from '@app/core/session/storage.service';
import { chineseToday } from '@app/shared/format/dates/timestamp-of';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { required, trimmed } from '@app/shared/format/forms/blanks';
import { codeIn } from '@app/shared/format/forms/sms-code';
import { printedName, printedNumber } from '@app/shared/format/names/printed-text';
import { FormValidationUtils } from '@app/shared/format/forms/form-utils';
import { FormValidators } from '@app/shared/format/forms/form-validators';
import { CardNoShowPipe } from '@app/shared/format/pipes/card-no-show.pipe';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { ErrorTipPipe } from '@app/shared/format/pipes/error-tip.pipe';
import { DateWindowComponent } from '@app/shared/ui/date-field/date-window.component';
import { injectFormView } from '@app/shared/ui/form-view';
import { secondsLeft } from '@app/shared/ui/seconds-left';
import { CardFieldComponent } from '../card-field.component';
import { KqianProtocolComponent } from '../kqian-protocol/kqian-protocol.component';
import { PaySheetService } from '../pay-sheet.service';
import { PaymentHttpService } from '../payment-http.service';
import { cardPrePay } from '../pre-pay';
import {
  type BankCardInfo,
  type PayingCard,
  type PayingOrder,
  type PrePayAnswer,
  isSavedCard,
} from '../records';
import type { PayModalResult } from '../sheet-records';

/**
 * Makes a new control on each call, so the fields share no state. Each starts as required;
 * `ngOnInit` lifts that where the card doesn't need the field.
 */
const field = () => new FormControl('', { nonNullable: true, validators: required });

/** The form for a payment by bank card: the card holder's data, and the code that the bank sends by SMS. */
@Component({
  selector: 'app-card-pay',
  imports: [
    AsyncPipe,
    CardFieldComponent,
    CardNoShowPipe,
    DictValuePipe,
    ErrorTipPipe,
    IonButton,
    IonCheckbox,
    ReactiveFormsModule,
    ThrottleClickDirective,
  ],
  templateUrl: './card-pay.component.html',
  styleUrls: ['../card-fields.scss', './card-pay.component.scss'],
})
export class CardPayComponent implements OnInit {
  readonly order = input.required<PayingOrder>();
  readonly bankCard = input.required<PayingCard>();

  private readonly http = inject(PaymentHttpService);
  private readonly sheet = inject(PaySheetService);
  private readonly storage = inject(StorageService);
  private readonly loading = inject(LoadingService);
  private readonly modals = inject(ModalController);
  private readonly destroyRef = inject(DestroyRef);
  private count?: Subscription;
  /**
   * Set by `onSmsSend` and read by the validator of `validCodeCtrl` and by `onPay`. A failed
   * request leaves the earlier answer in place; an empty answer replaces it.
   */
  private prePayResult?: PrePayAnswer | null;

  protected readonly form = new FormGroup({
    cardHolderName: field(),
    cardHolderId: field(),
    mobile: field(),
    cvv2: field(),
    expiredDate: field(),
  });
  protected readonly fields = this.form.controls;
  /**
   * The second validator ignores the typed code and looks at `prePayResult`. Angular doesn't
   * notice changes to that plain field, so whoever sets it must call `updateValueAndValidity`
   * afterwards.
   */
  protected readonly validCodeCtrl = new FormControl('', {
    nonNullable: true,
    validators: [
      required,
      () =>
        this.prePayResult?.prepayId && this.prePayResult.cardId ? null : { prepay: '验证码有误，请重新获取' },
    ],
  });
  protected readonly saveToUsualCtrl = new FormControl(false, { nonNullable: true });
  protected readonly codeMaxLength = 6;
  /**
   * A template reaches only members of its class, so the imported functions are repeated here.
   */
  protected readonly printedNumber = printedNumber;
  protected readonly printedName = printedName;
  protected readonly codeIn = codeIn;
  protected readonly countdown = signal(0);

  constructor() {
    this.fields.cardHolderId.addValidators(FormValidators.idcard);
    this.fields.mobile.addValidators(FormValidators.mobile);
    injectFormView(this.form);
  }

  /**
   * The required inputs can be read from here on. In the constructor, `bankCard()` would throw.
   */
  ngOnInit(): void {
    const { cardHolderId = '', mobile = '', cardType } = this.bankCard();
    this.form.patchValue({ cardHolderId, mobile });
    const { cvv2, expiredDate } = this.fields;
    // Without this, the form for any other card type could never become valid, because both fields
    // would stay required and empty. Clearing validators doesn't change the current status, so the
    // next line has to compute it again.
    if (cardType !== CardType.CreditCard) [cvv2, expiredDate].forEach(control => control.clearValidators());
    [cvv2, expiredDate].forEach(control => control.updateValueAndValidity());
    if (this.isUsedCard) this.form.disable();
  }

  protected get isUsedCard(): boolean {
    return isSavedCard(this.bankCard());
  }
  /**
   * True only for a credit card that is new. A saved credit card needs neither field, because its
   * form isn't sent.
   */
  protected get needsExpiryAndCvv(): boolean {
    return !this.isUsedCard && this.bankCard().cardType === CardType.CreditCard;
  }
  protected get cardNo(): { text: string; isMasked: boolean } {
    const card = this.bankCard();
    return isSavedCard(card)
      ? { text: card.storableCardNo, isMasked: true }
      : { text: (card as BankCardInfo).cardNo, isMasked: false };
  }
  /**
   * Turns a date such as "2031-09-30" into "09/31": characters 5 to 6 are the month, 2 to 3 the
   * last digits of the year. Without a date, the empty value is returned as it is.
   */
  protected get expiry(): string {
    const date = this.fields.expiredDate.value;
    return date && `${date.slice(5, 7)}/${date.slice(2, 4)}`;
  }

  validate(): boolean {
    // Runs before the `&&` below, so that the code is checked even if the form has errors. As the
    // second operand it would be skipped then.
    const isCodeValid = FormValidationUtils.validate(this.validCodeCtrl);
    // With a saved card, all fields of the form are disabled. Such a form never counts as valid.
    return (this.isUsedCard || FormValidationUtils.validate(this.form)) && isCodeValid;
  }

  protected onSmsSend(code: CardFieldComponent): void {
    void this.sheet.steps.run(async () => {
      // Starts before the request, so the 60 seconds include the time that the request takes.
      this.startCountdown();
      await this.loading.show({ message: '发送中...' });
      try {
        const answer = await firstValueFrom(this.http.prePay(this.request));
        // Has to be stored before the code field is validated again below, because the validator
        // reads it from there.
        this.prePayResult = answer;
        if (answer) this.storage.savePaymentTransactionId(answer.transactionId);
        this.validCodeCtrl.updateValueAndValidity();
      } catch (error) {
        this.sheet.showBusinessError(error);
      } finally {
        await this.loading.dismiss();
      }
      // Comes after `finally`, when the loading overlay is gone, so that the overlay doesn't cover
      // the field that gets the focus.
      if (this.prePayResult) await code.focus();
    });
  }

  /** Pays with the SMS code. Returns undefined after an error: the user can type the code again. */
  async onPay(): Promise<PayModalResult | undefined> {
    // The defaults only satisfy the request's types: `validate` reports an error while the card id
    // or prepay id is missing. It doesn't look at the transaction id.
    const { cardId = '', prepayId = '', transactionId = '' } = this.prePayResult ?? {};
    const request = {
      cardId,
      prepayId,
      transactionId,
      saveToUsual: this.saveToUsualCtrl.value,
      validCode: this.validCodeCtrl.value,
      paymentChannelTab: 'Bill99',
    } as const;
    await this.loading.show({ message: '支付中...' });
    try {
      // The popup for errors is switched off for this call, because the `catch` below chooses a
      // reaction for each kind of failure.
      await firstValueFrom(this.http.smsPay(request, undefined, skipErrorPopup('all')));
      return { status: PaymentResultStatus.SUCCESS, success: true, transactionId };
    } catch (error) {
      const failure = failureKindOf(error);
      if (failure === 'expired') return undefined;
      // `void` turns the call into undefined, so the method returns without waiting for the
      // message.
      if (failure === 'unsent' || failure === 'refused') return void this.sheet.showReason(error as Error);
      // The user reads the reason first: the overlay of the result page would cover it.
      await this.loading.dismiss();
      if (failure === 'fault') await this.sheet.showReason(error as Error);
      // For the remaining kinds of failure it is open whether the bank has charged the card.
      // PAYING passes that question on to the caller, with the transaction id, rather than
      // reporting a failure.
      return { status: PaymentResultStatus.PAYING, success: true, transactionId };
    } finally {
      // Success and the early returns above rely on this call. After the last branch of `catch`,
      // the overlay has already been dismissed.
      await this.loading.dismiss();
    }
  }

  protected async pickExpiry(): Promise<void> {
    const window = await this.modals.create({
      component: DateWindowComponent,
      mode: 'ios',
      componentProps: {
        title: '卡有效期',
        presentation: 'month-year',
        value: this.fields.expiredDate.value,
        min: `${chineseToday().slice(0, 4)}-01-01`,
        max: '2050-12-31',
      },
    });
    await window.present();
    const { data } = await window.onDidDismiss<string>();
    // A window that closes without a date leaves the earlier choice unchanged.
    if (data) this.fields.expiredDate.setValue(data);
  }

  protected async presentModal(): Promise<void> {
    const window = await this.modals.create({
      component: KqianProtocolComponent,
      cssClass: ['modal-bottom', 'pay-protocol'],
      mode: 'ios',
    });
    await window.present();
  }

  private get request() {
    const card = this.bankCard();
    // For a saved card, send no fields of the form: some are empty, and would overwrite the data that is
    // saved with the card.
    if (this.isUsedCard) return cardPrePay(this.order(), card, {});
    // The expiry date travels as a separate argument; `holder` keeps the name, ID number, mobile
    // number and `cvv2`, all trimmed.
    const { expiredDate, ...holder } = trimmed(this.form.getRawValue());
    return cardPrePay(this.order(), card, holder, expiredDate);
  }

  private startCountdown(): void {
    // Stops the countdown of an earlier SMS. Otherwise two of them would write to `countdown` in
    // turn, and the number would jump.
    this.count?.unsubscribe();
    this.count = secondsLeft(60)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(left => this.countdown.set(left));
  }
}
