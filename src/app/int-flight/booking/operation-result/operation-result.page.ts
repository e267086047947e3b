/*
 * Shows the outcome of a payment and offers the ways on from it. The page keeps no state of its
 * own: the title bar and the card both read the `outcome` signal of `OperationResultService`, and
 * the buttons call that service. Loading starts in the constructor, and the signal updates the
 * view as results arrive.
 */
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
    <ion-header [barTitle]="result.outcome().title">
      <app-custom-back-button backColor="dark" [defaultBack]="false" (backClick)="result.goToHomePage()" />
    </ion-header>
    <ion-content>
      <app-outcome-card
        [outcome]="result.outcome()"
        (home)="result.goToHomePage()"
        (order)="result.goToOrderDetail()"
      />
    </ion-content>
  `,
  providers: [OperationResultService, OutcomeLeaveService, PaymentWaitService],
})
export class OperationResultPage {
  /**
   * Provided by this component, so each page gets its own service, whose `DestroyRef` reports when
   * this page is gone.
   */
  protected readonly result = inject(OperationResultService);

  constructor() {
    void this.result.loadData();
  }

  /**
   * Leaving is decided in the service, because its navigation methods first have to allow it.
   */
  leaveConfirm(): boolean | UrlTree {
    return this.result.leaveConfirm();
  }
}
