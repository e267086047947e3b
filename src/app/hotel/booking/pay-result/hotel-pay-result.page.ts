import { Component, inject } from '@angular/core';
import type { UrlTree } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { PayResultVisit } from '@app/booking/pay-result-visit';
import { OutcomeCardComponent } from '@app/payment/outcome/outcome-card.component';
import { OutcomeVisitService } from '@app/payment/outcome/outcome-visit.service';
import { PaymentWaitService } from '@app/payment/outcome/payment-wait.service';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { HotelOrderQueryHttpService } from '../../hotel-order-query-http.service';
import { OrderNextStepsComponent } from '../success/order-next-steps.component';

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
    <ion-header [barTitle]="visit.title()">
      <app-custom-back-button backColor="dark" [defaultBack]="false" (backClick)="visit.showOrder()" />
    </ion-header>
    <ion-content>
      <app-outcome-card [outcome]="visit.outcome()" (home)="visit.goHome()" (order)="visit.showOrder()">
        <app-order-next-steps [paidOrder]="visit.isPaid() ? visit.orderId : undefined" />
      </app-outcome-card>
    </ion-content>
  `,
  providers: [OutcomeVisitService, PaymentWaitService],
})
export class HotelPayResultPage {
  private readonly orders = inject(HotelOrderQueryHttpService);
  protected readonly visit = new PayResultVisit({
    bizType: 'Hotel',
    segment: 'hotel-detail',
    askEveryMs: 3000,
    getOrder: (orderId, options) => this.orders.getDetail(orderId, undefined, undefined, options),
  });

  constructor() {
    void this.visit.follow();
  }

  leaveConfirm(): boolean | UrlTree {
    return this.visit.leaveConfirm();
  }
}
