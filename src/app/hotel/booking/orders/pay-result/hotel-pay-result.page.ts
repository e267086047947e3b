import { Component, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, type UrlTree } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { firstValueFrom, map } from 'rxjs';
import { OrderCentreService } from '@app/booking/order-centre.service';
import { PaymentResultStatus } from '@app/core/constants/orders';
import { AlertService } from '@app/core/feedback/alert.service';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { type Outcome, paymentOutcome } from '@app/payment/outcome/outcome';
import { OutcomeCardComponent } from '@app/payment/outcome/outcome-card.component';
import { OutcomeVisitService } from '@app/payment/outcome/outcome-visit.service';
import { PaymentOutcomeService } from '@app/payment/outcome/payment-outcome.service';
import { PaymentWaitService } from '@app/payment/outcome/payment-wait.service';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { HotelOrderAuditHttpService } from '../../hotel-order-audit-http.service';
import { HotelOrderQueryHttpService } from '../../hotel-order-query-http.service';
import { OrderNextStepsComponent } from '../success/order-next-steps.component';

const { BUSY, POLLING, SUCCESS } = PaymentResultStatus;

/** How the personal payment of an order has ended, or will. */
@Component({
  selector: 'app-hotel-pay-result',
  imports: [
    CustomBackButtonComponent,
    IonContent,
    OrderNextStepsComponent,
    OutcomeCardComponent,
    TitleBarComponent,
  ],
  template: `
    <ion-header [barTitle]="outcome().message">
      <app-custom-back-button backColor="dark" [defaultBack]="false" (backClick)="showOrder()" />
    </ion-header>
    <ion-content>
      <app-outcome-card [outcome]="outcome()" (home)="goHome()" (order)="showOrder()">
        <app-order-next-steps [tips]="auditTips()" />
      </app-outcome-card>
    </ion-content>
  `,
  providers: [OutcomeVisitService, PaymentWaitService],
})
export class HotelPayResultPage {
  private readonly logger = getLogger('HotelPayResult');
  private readonly audits = inject(HotelOrderAuditHttpService);
  private readonly payments = inject(PaymentOutcomeService);
  private readonly running = inject(PaymentWaitService);
  private readonly alert = inject(AlertService);
  private readonly router = inject(RouterService);
  private readonly centre = inject(OrderCentreService);
  private readonly visit = inject(OutcomeVisitService);
  private readonly params = inject(ActivatedRoute).snapshot.queryParams;
  private readonly orderId: string = this.params['orderId'] ?? '';
  private readonly order$ = inject(HotelOrderQueryHttpService).getDetail(this.orderId);
  private readonly orderAddress = toSignal(
    this.centre.address$.pipe(map(centre => `${centre}/hotel-detail/${this.orderId}`)),
  );

  /** Nothing is known at first: a failed payment must not look paid, not even for a moment. */
  protected readonly outcome = signal<Outcome>({ message: '', img: 'wait' });
  protected readonly auditTips = signal<string[] | undefined>(undefined);

  constructor() {
    void this.follow(this.params['status']);
  }

  /** What lies behind may be the form that has placed the order. */
  leaveConfirm(): boolean | UrlTree {
    return this.visit.leaveConfirm(this.orderAddress() ?? '/');
  }

  protected goHome(): void {
    this.visit.leadOn();
    void this.router.backToHome();
  }

  protected async showOrder(): Promise<void> {
    this.visit.leadOn();
    // After a reload the address holds it as text.
    const isFromDetailPage = String(this.params['isFromDetailPage']) === 'true';
    if (isFromDetailPage) await this.router.backToPath('hotel-detail', this.orderId);
    else await this.centre.openOrder('hotel-detail', this.orderId);
  }

  private async follow(told: PaymentResultStatus): Promise<void> {
    if (told === POLLING) this.outcome.set(paymentOutcome(told));
    const status = await this.endOf(told);
    // The page has gone.
    if (!status) return;
    this.outcome.set(paymentOutcome(status));
    if (status === SUCCESS) await this.getOrderAuditTips();
    if (status !== BUSY || told !== POLLING) return;
    this.logger.warn('超时', this.outcome().message);
    await this.alert.showAlertWithSingleButton({ message: this.outcome().message });
  }

  private async endOf(told: PaymentResultStatus): Promise<PaymentResultStatus | undefined> {
    if (told === SUCCESS) return told;
    const { orderId, order$ } = this;
    if (told !== POLLING) return firstValueFrom(this.payments.confirm(told, order$));
    const transactionId: string | undefined = this.params['transactionId'];
    const times = { askEveryMs: 3000, limitMs: 60_000 };
    const ending = await this.running.wait({ bizType: 'Hotel', orderId, transactionId, order$, ...times });
    return ending?.status;
  }

  private async getOrderAuditTips(): Promise<void> {
    try {
      this.auditTips.set((await firstValueFrom(this.audits.getAuditInfo(this.orderId)))?.auditTips);
    } catch (error) {
      this.logger.warn('getAuditInfo', error);
    }
  }
}
