/*
 * Reads the order and the operation from the record, preselects a route and prepares the
 * parameters for the passenger page. The eligible routes are derived from the record, and the
 * choice is derived from them but stays writable through `toggle`. `next` hands the result over
 * under the key `selectPassenger`, which `SelectPassengerPageComponent` reads.
 */
import { Component, computed, inject, linkedSignal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { FlightUrlsAndKeys } from '../../shared/flight-urls-and-keys';
import { OperationRecords } from '../../shared/operation-records';
import type { SelectRouteParams } from '../../shared/order-records';
import { AfterSalesRequestService } from '../../shared/after-sales-request.service';
import { FeeInfoComponent } from '../after-sales/fee-info.component';
import { FlightOperationService } from '../after-sales/flight-operation.service';
import { prepareOperationParams } from '../after-sales/operation-params';
import { OrderRouteComponent } from '../after-sales/order-route.component';
import { eligibleRouteIndexes, ruleOf, toggleRoute } from '../after-sales/selection';

/** Lets the user choose which routes of an order to refund, or which route to change. */
@Component({
  selector: 'app-select-route',
  imports: [
    FeeInfoComponent,
    IonButton,
    IonContent,
    IonFooter,
    OrderRouteComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './select-route.page.html',
  styleUrl: './select-route.page.scss',
  providers: [FlightOperationService, AfterSalesRequestService],
})
export class SelectRoutePageComponent {
  private readonly keys = inject(FlightUrlsAndKeys).operationKeys;
  private readonly operations = inject(FlightOperationService);

  protected readonly data = toSignal(new OperationRecords().get<SelectRouteParams>(this.keys.selectRoute));
  protected readonly eligibleIndexes = computed(() => {
    const data = this.data();
    return data ? eligibleRouteIndexes(data.order, data.operation) : [];
  });
  /**
   * A template sees only members of its class, so the imported function is exposed as a field.
   */
  protected readonly ruleOf = ruleOf;
  /**
   * With eligible routes [1, 2] the choice starts as [1], with none as []. It starts anew if the
   * eligible routes change.
   */
  protected readonly chosen = linkedSignal(() => this.eligibleIndexes().slice(0, 1));

  protected toggle(index: number): void {
    // A missing `canMultiSelect` counts as false.
    this.chosen.update(chosen => toggleRoute(chosen, index, !!this.data()?.canMultiSelect));
  }

  protected next(): void {
    const { operation, order } = this.data()!;
    // No passengers are passed yet; the next page calls the same function again with the chosen
    // ones.
    const params = prepareOperationParams(operation, order, this.chosen());
    void this.operations.open(this.keys.selectPassenger, params, 'select-passenger');
  }
}
