import { Component, inject } from '@angular/core';
import type { UrlTree } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { OutcomeCardComponent } from '@app/payment/outcome/outcome-card.component';
import { OutcomeLeaveService } from '@app/payment/outcome/outcome-leave.service';
import { PaymentWaitService } from '@app/payment/outcome/payment-wait.service';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { OperationResultService } from './operation-result.service';

/** The result page after the payment of an order for international flights. */
@Component({
  selector: 'app-operation-result',
  imports: [CustomBackButtonComponent, IonContent, OutcomeCardComponent, TitleBarComponent],
  template: `
    <ion-header [barTitle]="success.outcome().title">
      <app-custom-back-button backColor="dark" [defaultBack]="false" (backClick)="success.goToHomePage()" />
    </ion-header>
    <ion-content>
      <app-outcome-card
        [outcome]="success.outcome()"
        (home)="success.goToHomePage()"
        (order)="success.goToOrderDetail()"
      />
    </ion-content>
  `,
  providers: [OperationResultService, OutcomeLeaveService, PaymentWaitService],
})
export class OperationResultPage {
  protected readonly success = inject(OperationResultService);

  constructor() {
    void this.success.loadData();
  }

  leaveConfirm(): boolean | UrlTree {
    return this.success.leaveConfirm();
  }
}
