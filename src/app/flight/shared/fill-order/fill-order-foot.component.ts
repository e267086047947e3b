/*
 * Shows the consent to the rules, the price and the payment button, and leaves the next step to
 * the page around it. The price comes from the fee service and the passengers from
 * `FillOrderPassengers`; without a passenger or a total, "￥---" stands in. Taps go out through two
 * outputs. Opening the fee details removes the rules line from the template, so the consent is
 * kept here and handed back as `defaultChecked` when the line returns.
 */
import { Component, computed, inject, input, output, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';
import { FlightRuleComponent } from '../carriage-rules/flight-rule.component';
import type { FlightRouteInfo } from '../flight-records';
import { FillOrderPassengers } from './fill-order-passengers';
import { FlightFillOrderFeeService } from './flight-fill-order-fee.service';

/** The foot of a fill order: consent to the airlines' rules, the total, and the way on. */
@Component({
  selector: 'app-fill-order-foot',
  imports: [FlightRuleComponent, IonButton, ThrottleClickDirective, YuanPipe],
  template: `
    @if (!isShowFeeDetails()) {
      <app-flight-rule
        [flightProtocolsLimitInfo]="airlines()"
        [defaultChecked]="isAccepted()"
        (check)="isAccepted.set($event)"
      />
    }
    <div class="bar">
      <span class="price mvr-price" aria-live="polite">
        {{ hasPassengers() && fees.totalFee() !== undefined ? (fees.totalFee() | yuan) : '￥---' }}
      </span>
      @if (hasPassengers()) {
        <button
          class="mvr-tap"
          type="button"
          [attr.aria-expanded]="isShowFeeDetails()"
          (throttleClick)="showFeeDetail.emit()"
        >
          明细
        </button>
      }
      <ion-button (throttleClick)="done.emit()">去付款</ion-button>
    </div>
  `,
  styleUrl: './fill-order-foot.component.scss',
})
export class FillOrderFootComponent {
  readonly trips = input.required<readonly FlightRouteInfo[]>();
  readonly isShowFeeDetails = input(false);
  /**
   * Only asks for the details: the page has to change `isShowFeeDetails` itself.
   */
  readonly showFeeDetail = output<void>();
  /**
   * Emitted whether or not the rules are accepted or a passenger is chosen, so the listener must
   * check both.
   */
  readonly done = output<void>();

  protected readonly fees = inject(FlightFillOrderFeeService);
  private readonly passengers = inject(FillOrderPassengers);
  protected readonly hasPassengers = computed(() => this.passengers.selectedPassengers().length > 0);
  /**
   * One entry for each route, duplicates included: a round trip with one airline lists its code
   * twice.
   */
  protected readonly airlines = computed(() =>
    this.trips().map(({ flightInfo }) => ({ code: flightInfo.airline, isInt: false })),
  );
  /** Whether the user has read and accepted the rules. */
  readonly isAccepted = signal(false);
}
