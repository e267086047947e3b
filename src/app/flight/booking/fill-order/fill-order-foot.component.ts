/*
 * Ties the consent, the total and the pay button together, and leaves the decisions to the parent.
 * Taps go out as `showFeeDetail` and `done`; the parent passes back whether the fee list is open
 * and whether to mark a missing consent. The total and the passengers come from injected services
 * as signals, so the foot follows each change of the selection.
 */
import { Component, computed, inject, input, output, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FlightRuleComponent } from '../../shared/carriage-rules/flight-rule.component';
import { FeeFootComponent } from '@app/shared/ui/fee-detail/fee-foot.component';
import type { FlightRouteInfo } from '../../shared/flight-records';
import { FillOrderPassengers } from './fill-order-passengers';
import { FlightFillOrderFeeService } from './flight-fill-order-fee.service';

/** The foot of the booking form: consent to the airlines' rules, the total, and the pay button. */
@Component({
  selector: 'app-fill-order-foot',
  imports: [FeeFootComponent, FlightRuleComponent, IonButton, ThrottleClickDirective],
  template: `
    @if (!isShowFeeDetails()) {
      <app-flight-rule
        [class.mvr-missing]="isConsentMissing() && !isAccepted()"
        [flightProtocolsLimitInfo]="airlines()"
        [defaultChecked]="isAccepted()"
        (check)="isAccepted.set($event)"
      />
    }
    <app-fee-foot
      [total]="hasPassengers() ? fees.totalFee() : undefined"
      [hasDetails]="hasPassengers()"
      [isOpen]="isShowFeeDetails()"
      (isOpenChange)="showFeeDetail.emit()"
    >
      <ion-button (throttleClick)="done.emit()">去付款</ion-button>
    </app-fee-foot>
  `,
})
export class FillOrderFootComponent {
  readonly flightRoutes = input.required<readonly FlightRouteInfo[]>();
  readonly isShowFeeDetails = input(false);
  /**
   * The mark disappears as soon as the user accepts, because the template also checks
   * `isAccepted`.
   */
  readonly isConsentMissing = input(false);
  readonly showFeeDetail = output<void>();
  /**
   * Emitted whether or not the rules are accepted: nothing here checks `isAccepted`, which is
   * public so that the parent can read it.
   */
  readonly done = output<void>();

  protected readonly fees = inject(FlightFillOrderFeeService);
  private readonly passengers = inject(FillOrderPassengers);
  /**
   * Without passengers, the template passes `undefined` instead of a total and offers no details.
   */
  protected readonly hasPassengers = computed(() => this.passengers.selectedPassengers().length > 0);
  protected readonly airlines = computed(() =>
    this.flightRoutes().map(({ flightInfo }) => ({ code: flightInfo.airline, isInt: false })),
  );
  /** Whether the user has accepted the airlines' rules. */
  readonly isAccepted = signal(false);
}
