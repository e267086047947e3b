/*
 * Loads the reasons that the policy offers for this operation, lets the user pick or type one and
 * hands the parameters on with the reason added. One stored record feeds two paths: `params` for
 * the display and `next`, and `loadReasonData`, which turns the operation into a type and asks the
 * policy service for the options. `reason` and `canGoOn` follow from the loaded options. If no
 * reason is asked for, the user can go on with an empty one.
 */
import { Component, computed, inject, linkedSignal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { map, shareReplay, switchMap } from 'rxjs';
import { OrderOperation } from '@app/core/constants';
import { CorpFlightPolicyService } from '@app/policy/corp-product-policy.service';
import type { OverrunReasonOptions } from '@app/policy/records';
import { ReasonChoiceComponent } from '@app/policy/reason-choice/reason-choice.component';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { nameAmong } from '@app/shared/format/names/namesakes';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import { LoadedRecordComponent } from '@app/shared/ui/loaded-record/loaded-record.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { FlightUrlsAndKeys } from '../../shared/flight-urls-and-keys';
import { OperationRecords } from '../../shared/operation-records';
import type { FlightOperationParams } from '../../shared/order-records';
import { AfterSalesRequestService } from '../../shared/after-sales-request.service';
import { FlightOperationService, operateTypeOf } from '../after-sales/flight-operation.service';
import { OperationCostComponent } from '../after-sales/operation-cost.component';

/** Asks why the user wants a refund or a ticket change. */
@Component({
  selector: 'app-select-reason',
  imports: [
    FormsModule,
    IonButton,
    IonContent,
    IonFooter,
    LoadedRecordComponent,
    OperationCostComponent,
    ReasonChoiceComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  template: `
    <ion-header [barTitle]="isRefund() ? '选择退票原因' : '选择改签原因'" />
    <ion-content>
      <app-loaded-record [record]="reasons" />
      @if (reasons.value(); as options) {
        @if (options.enabled) {
          <app-reason-choice
            class="mvr-card"
            placeholder="输入其他原因"
            keepsText
            [options]="options"
            [ngModel]="reason()"
            (ngModelChange)="reason.set($event)"
          />
        }
        @if (isRefund()) {
          <app-operation-cost [params]="params()!" [renewed]="operations.renewed()" />
          <p class="mvr-note">退票乘机人：{{ names() }}</p>
        }
      }
    </ion-content>
    <ion-footer>
      <div class="mvr-foot">
        <ion-button [disabled]="!canGoOn() || operations.isBusy()" (throttleClick)="next()"
          >下一步</ion-button
        >
      </div>
    </ion-footer>
  `,
  styles: `
    p {
      margin: 0 16px 16px;
      overflow-wrap: anywhere;
    }
  `,
  providers: [FlightOperationService, AfterSalesRequestService],
})
export class SelectReasonPageComponent {
  protected readonly operations = inject(FlightOperationService);
  private readonly policy = inject(CorpFlightPolicyService);
  /**
   * Both `params` and `loadReasonData` subscribe to this stream. `shareReplay(1)` lets them share
   * one read, and gives the record again if the reasons are loaded a second time.
   */
  private readonly record$ = new OperationRecords()
    .get<FlightOperationParams>(inject(FlightUrlsAndKeys).operationKeys.selectReason)
    .pipe(shareReplay(1));

  protected readonly params = toSignal(this.record$);
  protected readonly isRefund = computed(() => this.params()?.operation === OrderOperation.returnOrder);
  protected readonly names = computed(() =>
    this.params()
      ?.passengers.map(passenger => nameAmong(passenger, this.params()!.order.passengers))
      .join('、'),
  );

  protected readonly reasons = new LoadedRecord(() => this.loadReasonData());
  /**
   * Starts with the first option and returns to it whenever new options load, which discards what
   * the user has entered. Without options it is an empty string.
   */
  protected readonly reason = linkedSignal(() => this.reasons.value()?.optionItems?.[0] ?? '');
  /**
   * False while the options are loading. With `{}` it is true at once; with `enabled` set it needs
   * a non-empty reason.
   */
  protected readonly canGoOn = computed(() => {
    const options = this.reasons.value();
    return !!options && (!options.enabled || !!this.reason());
  });

  constructor() {
    this.reasons.load();
  }

  protected next(): void {
    // Copies the parameters, so the record in `record$` keeps its old content. `params` is set by
    // now, because the reasons are loaded from the same record.
    void this.operations.openNextStep({ ...this.params()!, reason: this.reason() });
  }

  /**
   * A missing or disabled answer becomes `{}` rather than null, since `{}` is truthy: the template
   * and `canGoOn` then treat the options as loaded. Null would keep the button disabled.
   */
  private loadReasonData() {
    return this.record$.pipe(
      map(({ operation }) => operateTypeOf(operation)),
      switchMap(type => this.policy.getFlightOperateReason(type)),
      // The organisation may have stopped asking for reasons since this page was opened.
      map((options): OverrunReasonOptions => (options?.enabled ? options : {})),
    );
  }
}
