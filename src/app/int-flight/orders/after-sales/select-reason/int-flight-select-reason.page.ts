/*
 * Offers the reasons for a refund or change, stores the chosen or typed one with the order, and
 * opens the page for choosing passengers. The options are loaded for the operation type in the
 * address. The first option is preset, and the user's input overwrites it in the same signal.
 */
import { Component, inject, linkedSignal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { RouterService } from '@app/core/navigation/router.service';
import { CorpIntFlightPolicyService } from '@app/policy/corp-product-policy.service';
import { ReasonChoiceComponent } from '@app/policy/reason-choice/reason-choice.component';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import { LoadedRecordComponent } from '@app/shared/ui/loaded-record/loaded-record.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { IntFlightAfterSalesState } from '../int-flight-after-sales-state.service';

/** The page on which the user gives the reason for a refund or a change. */
@Component({
  selector: 'app-int-flight-select-reason',
  imports: [
    FormsModule,
    IonButton,
    IonContent,
    IonFooter,
    LoadedRecordComponent,
    ReasonChoiceComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  template: `
    <ion-header [barTitle]="'选择' + title + '原因'" />
    <ion-content>
      <app-loaded-record [record]="reasons" />
      @if (reasons.value(); as options) {
        <app-reason-choice
          class="mvr-card"
          keepsText
          [placeholder]="'请输入其他' + title + '原因'"
          [options]="options"
          [ngModel]="reason()"
          (ngModelChange)="reason.set($event)"
        />
      }
    </ion-content>
    <ion-footer>
      <div class="mvr-foot">
        <ion-button [disabled]="!reason().trim()" (throttleClick)="goNext()">下一步</ion-button>
      </div>
    </ion-footer>
  `,
  providers: [IntFlightAfterSalesState],
})
export class IntFlightRefundReasonPage {
  private readonly afterSales = inject(IntFlightAfterSalesState);
  private readonly policy = inject(CorpIntFlightPolicyService);
  private readonly router = inject(RouterService);
  protected readonly title = this.afterSales.title;

  protected readonly reasons = new LoadedRecord(() =>
    this.policy.getFlightOperateReason(this.afterSales.type),
  );
  /**
   * Computed again when the options arrive, but writable in between. With "行程变更" as the first
   * option, that text is preset. If the first one is "其他", the value stays empty, so that the
   * button remains disabled until the user gives a real reason.
   */
  protected readonly reason = linkedSignal(() => {
    const first = this.reasons.value()?.optionItems?.[0] ?? '';
    return first === '其他' ? '' : first;
  });

  constructor() {
    void this.afterSales.leaveUnlessReady();
    // Doesn't wait for the check of the stored order above, so the options load in parallel.
    this.reasons.load();
  }

  protected async goNext(): Promise<void> {
    // The reason has to be stored before the next page opens. That page reads the order once and
    // writes it back with the ticked passengers, so a reason saved later would be missing there.
    await this.afterSales.keep({ applyReason: this.reason().trim() });
    await this.router.pushBeside('passenger', { queryParams: { type: this.afterSales.type } });
  }
}
