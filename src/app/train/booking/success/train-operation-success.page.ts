/*
 * Shows the title and outcome held by `TrainOperationSuccessService` and passes the user's taps
 * back to it. The component provides that service and its two helpers itself, so their state
 * begins and ends with one instance of the page. It adds only the phone number of the customer
 * service.
 */
import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { UrlTree } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { CommonInfoService } from '@app/core/common/common-info.service';
import { AuthService } from '@app/core/session/auth.service';
import { OutcomeCardComponent } from '@app/payment/outcome/outcome-card.component';
import { OutcomeLeaveService } from '@app/payment/outcome/outcome-leave.service';
import { PaymentWaitService } from '@app/payment/outcome/payment-wait.service';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { TrainOperationSuccessService } from './train-operation-success.service';

/** The result page after a payment, a ticket change or a refund. */
@Component({
  selector: 'app-train-operation-success',
  imports: [CustomBackButtonComponent, IonContent, OutcomeCardComponent, TitleBarComponent],
  template: `
    <ion-header [barTitle]="result.title()">
      <app-custom-back-button backColor="dark" [defaultBack]="false" (backClick)="result.goHomePage()" />
    </ion-header>
    <ion-content>
      <app-outcome-card
        [outcome]="result.outcome()"
        (home)="result.goHomePage()"
        (order)="result.showOrderDetail()"
      >
        <p>请留意短信或邮件通知</p>
        @if (serviceNumber(); as number) {
          <p>
            客服：<a class="mvr-nowrap" [href]="'tel:' + number">{{ number }}</a>
          </p>
        }
      </app-outcome-card>
    </ion-content>
  `,
  providers: [OutcomeLeaveService, PaymentWaitService, TrainOperationSuccessService],
})
export class TrainOperationSuccessPage {
  /**
   * Creating the service already starts the work: its constructor shows an accepted request or
   * begins to follow the payment.
   */
  protected readonly result = inject(TrainOperationSuccessService);
  /**
   * Undefined until the first value arrives, hence the `?.` below.
   */
  private readonly user = toSignal(inject(AuthService).loginUserInfo);
  private readonly lineNumber = toSignal(inject(CommonInfoService).getServiceNumber());
  /**
   * The user's own number takes precedence. With `||`, an empty one also falls back to the general
   * line, and while neither is known the template leaves out the phone paragraph.
   */
  protected readonly serviceNumber = computed(() => this.user()?.serviceNumber || this.lineNumber());

  /**
   * Called on the page, but the decision lies with the service, which knows the URL to return to.
   */
  leaveConfirm(): boolean | UrlTree {
    return this.result.leaveConfirm();
  }
}
