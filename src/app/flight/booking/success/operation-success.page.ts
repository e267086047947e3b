import { Component, computed, inject } from '@angular/core';
import type { UrlTree } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { TravelType } from '@app/core/constants';
import { OutcomeVisitService } from '@app/payment/outcome/outcome-visit.service';
import { PaymentWaitService } from '@app/payment/outcome/payment-wait.service';
import { OutcomeCardComponent } from '@app/payment/outcome/outcome-card.component';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { FlightPayLine } from '../pay/flight-pay-line';
import { OperationSuccessService } from './operation-success.service';

/** How a payment, a change, a refund or a check-in ended, in all lines. */
@Component({
  selector: 'app-operation-success',
  imports: [
    CustomBackButtonComponent,
    IonContent,
    OutcomeCardComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  template: `
    <ion-header [barTitle]="visit.outcome().title">
      <app-custom-back-button backColor="dark" [defaultBack]="false" (backClick)="visit.goToHomePage()" />
    </ion-header>
    <ion-content>
      <app-outcome-card
        [outcome]="visit.outcome()"
        (home)="visit.goToHomePage()"
        (order)="visit.goToOrderDetail()"
      >
        @if (savings(); as amount) {
          <p aboveMessage class="savings">协议价已优惠{{ amount }}元，因私出行也可享受协议价哦</p>
        }
        @if (visit.outcome().tips; as tips) {
          <p>{{ tips }}</p>
        }
        @if (visit.canHelpNetCheckIn()) {
          <button type="button" class="mvr-tap" (throttleClick)="visit.netCheckin()">代办值机</button>
        }
      </app-outcome-card>
    </ion-content>
  `,
  styles: `
    p {
      margin: 8px 0 0;
      color: var(--mvr-text-2);
      font-size: 14px;
    }
    .savings {
      color: var(--mvr-price-text);
    }
    button {
      margin-top: 8px;
      padding: 0 16px;
      color: var(--mvr-primary-text);
      font-size: 15px;
    }
  `,
  providers: [OperationSuccessService, OutcomeVisitService, PaymentWaitService],
})
export class OperationSuccessPage {
  protected readonly visit = inject(OperationSuccessService);
  private readonly showsSavings = inject(FlightPayLine).showsSavings;

  protected readonly savings = computed(() => {
    const order = this.visit.order();
    return this.showsSavings && order?.travelType === TravelType.OnBusiness && order.savingAmount;
  });

  constructor() {
    void this.visit.setup();
  }

  leaveConfirm(): boolean | UrlTree {
    return this.visit.leaveConfirm();
  }
}
