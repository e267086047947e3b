import { Component, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { lastValueFrom, map } from 'rxjs';
import { type AppError, PaymentResultStatus, type ProductType } from '@app/core/constants';
import { AlertService } from '@app/core/feedback/alert.service';
import { LoadingService } from '@app/core/feedback/loading.service';
import { failureKindOf } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { CreditPreBilling } from '../credit-pre-billing';
import { PaySheetService } from '../pay-sheet.service';
import { SheetHeadComponent } from '@app/shared/ui/sheet-head/sheet-head.component';
import type { PayModalProps, PayModalResult } from '../sheet-records';

/** The pay sheet for orders that are paid from the organisation's credit. */
@Component({
  selector: 'app-credit-pay',
  imports: [IonButton, SheetHeadComponent, ThrottleClickDirective, YuanPipe],
  templateUrl: './credit-pay.component.html',
  styleUrl: '../pay-sheet.scss',
  providers: [PaySheetService],
  host: { class: 'mvr-sheet' },
})
export class CreditPayComponent {
  static getModalOptions() {
    return {
      component: CreditPayComponent,
      cssClass: 'modal-bottom',
      mode: 'ios',
      backdropDismiss: false,
    } as const;
  }

  readonly price = input<number | string>(0);
  readonly orderId = input.required<string>();
  readonly bizType = input.required<ProductType>();
  readonly showLoading = input(true);
  readonly beforePrePayFn = input<PayModalProps['beforePrePayFn']>();

  /** The amount to pay. Negative after a change to a cheaper ticket: the difference is refunded. */
  protected readonly owed = computed(() => Number(this.price()));

  private readonly logger = getLogger('CreditPayComponent');
  private readonly billing = inject(CreditPreBilling);
  private readonly alert = inject(AlertService);
  private readonly loading = inject(LoadingService);
  protected readonly sheet = inject(PaySheetService);
  /**
   * Set after a failed payment. An alert has shown the error, so the next tap on a button only closes the pay
   * sheet, which returns this result.
   */
  private failedResult?: PayModalResult;

  protected cancel(): void {
    if (this.failedResult) void this.sheet.close(this.failedResult);
    else this.sheet.leave({ message: '您确定要放弃支付吗？' });
  }

  protected done(): void {
    if (this.failedResult) void this.sheet.close(this.failedResult);
    else void this.sheet.checkThenPay(this.checks, () => this.payOnCredit());
  }

  private get checks() {
    return { beforePrePayFn: this.beforePrePayFn(), showLoading: this.showLoading(), staysOnFailure: true };
  }

  private async payOnCredit(): Promise<PayModalResult | undefined> {
    await this.loading.showLoading('正在支付...', 0);
    try {
      const order = { orderId: this.orderId(), bizType: this.bizType(), price: this.price() };
      const isBilled = await lastValueFrom(this.billing.preBill(order).pipe(map(() => true)), {
        defaultValue: false,
      });
      return isBilled ? { success: true, status: PaymentResultStatus.SUCCESS } : undefined;
    } catch (error) {
      return this.end(error as AppError);
    } finally {
      await this.loading.dismiss();
    }
  }

  /**
   * Returns the result of a failed payment if the sheet can close at once. Otherwise the user first has to
   * read the error.
   */
  private end(error: AppError): PayModalResult | undefined {
    this.logger.warn('preBill', error);
    const failure = failureKindOf(error);
    if (failure === 'expired') return undefined;
    if (failure === 'unsent') return void this.sheet.showReason(error);
    const failedResult = { success: false, message: error.message, status: PaymentResultStatus.FAIL, error };
    this.failedResult = failedResult;
    // The order may be paid although no response came. The page below the sheet now finds that out.
    if (failure === 'lost') return failedResult;
    if (!this.sheet.isOpen) return undefined;
    void this.alert.showAlertWithSingleButton({
      message: escapeHtml(error.message) || '支付失败',
      backdropDismiss: false,
      okCallback: () => void this.sheet.close(failedResult),
    });
    return undefined;
  }
}
