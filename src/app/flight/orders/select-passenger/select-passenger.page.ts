/*
 * Turns the stored refund or change into a list of passengers, collects the user's choice and
 * passes the completed parameters on to the question for a reason. The record gives the options,
 * `chosen` holds the selected ones, and `params` joins both anew at each change of the choice. The
 * same `params` feed the cost display and `next`, so the user goes on with the values that the
 * page has shown.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { OrderOperation } from '@app/core/constants';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { nameAmong } from '@app/shared/format/names/namesakes';
import { SelectionListComponent } from '@app/shared/ui/selection-list/selection-list.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { FlightUrlsAndKeys } from '../../shared/flight-urls-and-keys';
import { OperationRecords } from '../../shared/operation-records';
import type { FlightOperationParams, FlightOrderPassenger } from '../../shared/order-records';
import { AfterSalesRequestService } from '../../shared/after-sales-request.service';
import { FlightOperationService } from '../after-sales/flight-operation.service';
import { OperationCostComponent } from '../after-sales/operation-cost.component';
import { prepareOperationParams } from '../after-sales/operation-params';
import { eligibleTickets } from '../after-sales/selection';

/**
 * An entry of the selection list. `data` carries the passenger itself, so the choice leads back to
 * the record without a search by name.
 */
interface PassengerOption {
  value: string;
  disabled: boolean;
  data: FlightOrderPassenger;
}

/** Asks which passengers' tickets are refunded or changed. */
@Component({
  selector: 'app-select-passenger',
  imports: [
    IonButton,
    IonContent,
    IonFooter,
    OperationCostComponent,
    SelectionListComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  template: `
    <ion-header barTitle="选择乘机人" />
    <ion-content>
      @if (params(); as params) {
        <app-selection-list
          class="mvr-group"
          [options]="passengers()"
          [isMultiEnabled]="true"
          [selectDefault]="false"
          (onChange)="chosen.set($event)"
        />
        @if (hasIneligible()) {
          <p class="mvr-note">灰色显示的乘机人，所选行程不可{{ actionText() }}</p>
        }
        <app-operation-cost [params]="params" [renewed]="operations.renewed()" />
      }
    </ion-content>
    <ion-footer>
      <div class="mvr-foot">
        <ion-button [disabled]="!chosen().length || operations.isBusy()" (throttleClick)="next()">
          下一步
        </ion-button>
      </div>
    </ion-footer>
  `,
  styles: `
    app-selection-list {
      margin: var(--mvr-gap);
    }
    p {
      margin: 0 16px;
    }
  `,
  providers: [FlightOperationService, AfterSalesRequestService],
})
export class SelectPassengerPageComponent {
  protected readonly operations = inject(FlightOperationService);
  private readonly record = toSignal(
    new OperationRecords().get<FlightOperationParams>(
      inject(FlightUrlsAndKeys).operationKeys.selectPassenger,
    ),
  );

  protected readonly chosen = signal<readonly PassengerOption[]>([]);
  /**
   * A passenger is disabled if no ticket on the chosen routes is eligible for the operation.
   * Before the record arrives the list is empty and the callback doesn't run, which is why
   * `order!` and `operation!` hold. The result doesn't depend on `chosen`, so the options stay the
   * same array while the user selects.
   */
  protected readonly passengers = computed(() => {
    const { order, routeIndexs = [], operation } = this.record() ?? {};
    return (order?.passengers ?? []).map((data): PassengerOption => ({
      value: nameAmong(data, order!.passengers),
      disabled: !eligibleTickets(data, routeIndexs, operation!).length,
      data,
    }));
  });
  protected readonly hasIneligible = computed(() => this.passengers().some(passenger => passenger.disabled));
  /**
   * Every operation other than `returnOrder` reads as a change.
   */
  protected readonly actionText = computed(() =>
    this.record()?.operation === OrderOperation.returnOrder ? '退票' : '改签',
  );
  /**
   * Exists as soon as the record does, with no passengers chosen at first, so the cost display is
   * there before the user selects anyone.
   */
  protected readonly params = computed(() => {
    const record = this.record();
    if (!record) return undefined;
    const passengers = this.chosen().map(passenger => passenger.data);
    return prepareOperationParams(record.operation, record.order, record.routeIndexs, passengers);
  });

  protected next(): void {
    // The button needs a chosen passenger, and the list appears only when `params` exists, so it
    // can't be undefined here.
    void this.operations.askReason(this.params()!);
  }
}
