/*
 * Shows a bottom sheet that takes one order from the choice of a payment method to the payment.
 * The sheet starts at the step `Select`. From there a saved card leads straight to `CardPay`, a
 * new card passes through `NewCard` first, and WeChat pays without another step. Both kinds of
 * payment start through `checkThenPay` of the pay sheet service, with the checks that the `check`
 * getter collects. The component provides that service itself, so each sheet has its own, shared
 * with the WeChat service.
 */
import { Component, computed, inject, input, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { firstValueFrom } from 'rxjs';
import { PaymentChannel, type ProductType } from '@app/core/constants';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';
import { BankCardComponent } from '../bank-card/bank-card.component';
import { CardPayComponent } from '../card-pay/card-pay.component';
import { PaySheetService } from '../pay-sheet.service';
import type { PayingCard, PayingOrder } from '../records';
import type { PayModalProps } from '../sheet-records';
import { SelectPaymentComponent } from '../select-payment/select-payment.component';
import { SheetHeadComponent } from '@app/shared/ui/sheet-head/sheet-head.component';
import { WechatPaymentService } from './wechat-payment.service';

export type PaymentPickerStep = 'Select' | 'NewCard' | 'CardPay';

/** The sheet for personal payments: with WeChat or a bank card. */
@Component({
  selector: 'app-payment-picker',
  imports: [
    BankCardComponent,
    CardPayComponent,
    IonButton,
    SelectPaymentComponent,
    SheetHeadComponent,
    ThrottleClickDirective,
    YuanPipe,
  ],
  templateUrl: './payment-picker.component.html',
  styleUrl: '../pay-sheet.scss',
  styles: `
    .sum {
      height: 44px;
      margin: 0 0 8px;
      line-height: 44px;
      text-align: center;
    }
    .body {
      max-height: calc(85vh - 168px - var(--mvr-safe-bottom));
      overflow-y: auto;
    }
  `,
  providers: [PaySheetService, WechatPaymentService],
  host: { class: 'mvr-sheet' },
})
export class PaymentPickerComponent {
  /**
   * With `backdropDismiss` off, a tap beside the sheet can't bypass the question that `dismiss`
   * asks. `as const` keeps the type of `mode` at the literal 'ios' instead of widening it to
   * string.
   */
  static getModalOptions() {
    return {
      component: PaymentPickerComponent,
      cssClass: ['modal-bottom', 'pay-personally'],
      mode: 'ios' as const,
      backdropDismiss: false,
    };
  }

  readonly price = input.required<number | string>();
  readonly orderId = input.required<string>();
  readonly bizType = input.required<ProductType>();
  readonly showLoading = input(true);
  readonly beforePrePayFn = input<PayModalProps['beforePrePayFn']>();

  protected readonly sheet = inject(PaySheetService);
  private readonly wechat = inject(WechatPaymentService);

  protected readonly currentStep = signal<PaymentPickerStep>('Select');
  protected readonly bankCard = signal<PayingCard | undefined>(undefined);
  protected readonly order = computed<PayingOrder>(() => ({
    orderId: this.orderId(),
    bizType: this.bizType(),
    price: this.price(),
  }));

  /**
   * These queries give undefined while their child isn't rendered, so the handlers below must
   * allow for a missing child.
   */
  protected readonly selectPaymentComp = viewChild(SelectPaymentComponent);
  private readonly bankCardComp = viewChild(BankCardComponent);
  private readonly cardPayComp = viewChild(CardPayComponent);

  protected dismiss(): void {
    this.sheet.leave({ title: '你确定要放弃支付吗？' });
  }

  /**
   * A saved card takes precedence over the channel. With nothing selected, the empty object
   * matches no branch, and the tap has no effect.
   */
  protected onPay(): void {
    const { channel, card } = this.selectPaymentComp()?.getSelect() ?? {};
    if (card) this.openCardForm(card);
    else if (channel?.channel === PaymentChannel.Bill99) this.currentStep.set('NewCard');
    else if (channel?.channel === PaymentChannel.Wechatpay) {
      // The payment is passed as a function, so that `checkThenPay` decides whether and when it
      // starts. The order is read only at that moment.
      void this.sheet.checkThenPay(this.check, () =>
        this.wechat.payWithWechat(this.order(), channel.merchantId ?? ''),
      );
    }
  }

  protected onQueryCardNo(): void {
    const entry = this.bankCardComp();
    if (!entry?.validate()) return;
    void this.sheet.steps.run(async () => {
      // Without the default value, `firstValueFrom` would reject if the query completed without a
      // card. This way the user just stays at the current step.
      const card = await firstValueFrom(entry.onQueryCardNo(), { defaultValue: undefined });
      if (card) this.openCardForm(card);
    });
  }

  protected onCardPay(): void {
    const form = this.cardPayComp();
    // `showLoading` must come after the spread, as it overrides the value from the input. An
    // invalid form starts neither the check nor the payment.
    if (form?.validate())
      void this.sheet.checkThenPay({ ...this.check, showLoading: false }, () => form.onPay());
  }

  /**
   * Saved cards and newly entered ones both arrive here. The card and the step are set together,
   * so that the card form has its card when it appears.
   */
  private openCardForm(card: PayingCard): void {
    this.bankCard.set(card);
    this.currentStep.set('CardPay');
  }

  /**
   * A getter, so that each payment attempt reads the current inputs.
   */
  private get check() {
    return {
      beforePrePayFn: this.beforePrePayFn(),
      showLoading: this.showLoading(),
      order: this.order(),
    };
  }
}
