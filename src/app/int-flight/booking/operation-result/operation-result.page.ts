import { Component, inject } from '@angular/core';
import type { UrlTree } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { OutcomeCardComponent } from '@app/payment/outcome/outcome-card.component';
import { OutcomeVisitService } from '@app/payment/outcome/outcome-visit.service';
import { PaymentWaitService } from '@app/payment/outcome/payment-wait.service';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { OperationResultService } from './operation-result.service';

/** How the payment of a trip abroad has ended. */
@Component({
  selector: 'app-operation-result',
  imports: [CustomBackButtonComponent, IonContent, OutcomeCardComponent, TitleBarComponent],
  template: `
    <ion-header [barTitle]="visit.outcome().title">
      <app-custom-back-button backColor="dark" [defaultBack]="false" (backClick)="visit.goToHomePage()" />
    </ion-header>
    <ion-content>
      <app-outcome-card
        [outcome]="visit.outcome()"
        (home)="visit.goToHomePage()"
        (order)="visit.goToOrderDetail()"
      />
    </ion-content>
  `,
  providers: [OperationResultService, OutcomeVisitService, PaymentWaitService],
})
export class OperationResultPage {
  protected readonly visit = inject(OperationResultService);

  constructor() {
    void this.visit.loadData();
  }

  leaveConfirm(): boolean | UrlTree {
    return this.visit.leaveConfirm();
  }
}
