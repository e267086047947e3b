import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { UrlTree } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { CommonInfoService } from '@app/core/common/common-info.service';
import { RouterService } from '@app/core/navigation/router.service';
import { OutcomeCardComponent } from '@app/payment/outcome/outcome-card.component';
import { type Outcome, unknownOutcome } from '@app/payment/outcome/outcome';
import { OutcomeLeaveService } from '@app/payment/outcome/outcome-leave.service';
import { FlightOperateType } from '@app/policy/corp-product-policy.service';
import { PhrasesPipe } from '@app/shared/format/pipes/phrases.pipe';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { IntFlightAfterSalesState } from '../int-flight-after-sales-state.service';

/** Lines may also break at `\u200b`, a space without a width: without it, some phrases are too long for a line. */
const tips = {
  [FlightOperateType.TicketReturn]:
    '客服会尽快和您联系，退票申请完成后，退款金额将会在1到3个工作日内\u200b退还到原账户中。',
  [FlightOperateType.TicketChange]:
    '客服会按照您的改签申请\u200b筛选为您推荐合适的改签\u200b并尽快联系您，请注意留意通知。',
};

/** The page that opens after a refund or change request was sent. It explains the next steps. */
@Component({
  selector: 'app-int-flight-operation',
  imports: [CustomBackButtonComponent, IonContent, OutcomeCardComponent, PhrasesPipe, TitleBarComponent],
  template: `
    <ion-header [barTitle]="title">
      <app-custom-back-button backColor="dark" [defaultBack]="false" (backClick)="goToOrderDetail()" />
    </ion-header>
    <ion-content>
      <app-outcome-card [outcome]="outcome" (home)="goToHomePage()" (order)="goToOrderDetail()">
        <p class="mvr-places">
          {{ tips | phrases }}客服电话:
          @if (serviceNumber(); as number) {
            <a class="mvr-nowrap" [href]="'tel:' + number">{{ number }}</a>
          }
        </p>
      </app-outcome-card>
    </ion-content>
  `,
  providers: [IntFlightAfterSalesState, OutcomeLeaveService],
})
export class IntFlightOperationPage {
  protected readonly afterSales = inject(IntFlightAfterSalesState);
  private readonly pageLeave = inject(OutcomeLeaveService);
  private readonly router = inject(RouterService);

  protected readonly tips = this.pageLeave.isOpenedByApp ? tips[this.afterSales.type] : '';
  protected readonly serviceNumber = toSignal(inject(CommonInfoService).getServiceNumber());
  /**
   * Title of the page. It names the refund or change only if the app itself has opened the page after a
   * request. A forged link can open the page, too, and must not report a success.
   */
  protected readonly title = this.tips ? `${this.afterSales.title}申请` : '订单结果';
  protected readonly outcome: Outcome = this.tips
    ? { message: `${this.title}已成功提交`, img: 'success' }
    : unknownOutcome;

  /**
   * The back button opens the order's page. It skips the pages of the refund or change, so that the user
   * doesn't send the same request again.
   */
  leaveConfirm(): boolean | UrlTree {
    return this.pageLeave.leaveConfirm(this.afterSales.orderUrl);
  }

  protected goToOrderDetail(): void {
    this.pageLeave.allowLeave();
    void this.router.backToOrder(this.afterSales.orderUrl);
  }

  protected goToHomePage(): void {
    this.pageLeave.allowLeave();
    void this.router.backToHome();
  }
}
