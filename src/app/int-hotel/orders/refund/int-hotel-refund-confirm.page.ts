/*
 * Calculates what the refund returns and sends it once the user confirms. The order and the chosen
 * nights come from the refund service, which this page provides for itself and the frame inside
 * it; the service fee is requested on opening. The estimate is derived from all of these and
 * redraws itself when one changes. Until the fee request has ended, the button stays disabled.
 */
import { Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { IntHotelRefundService } from './int-hotel-refund.service';
import { RefundFrameComponent } from './refund-frame.component';
import { refundEstimateOf } from './refund-rules';

/** Shows how much the refund of the chosen nights returns, and sends the request. */
@Component({
  selector: 'app-int-hotel-refund-confirm',
  imports: [
    FormatDatePipe,
    IonButton,
    IonContent,
    IonFooter,
    RefundFrameComponent,
    ThrottleClickDirective,
    TitleBarComponent,
    YuanPipe,
  ],
  template: `
    <ion-header barTitle="退订酒店" />
    <ion-content>
      <app-refund-frame>
        @if (estimate(); as estimate) {
          <section class="mvr-card">
            <div class="mvr-between">
              <h2>退还费用</h2>
              <span class="mvr-price total">{{
                estimate.total === undefined ? '￥---' : (estimate.total | yuan)
              }}</span>
            </div>
            @for (day of estimate.days; track day.date) {
              <p class="mvr-between">
                <span>{{ day.date | formatDate: 'MM月DD日' }}房费:</span>
                <span>{{ day.total | yuan }} ({{ day.unitPrice | yuan }}x{{ day.roomCount }}间)</span>
              </p>
            }
            @if (refund.serviceFee() && estimate.nightCount) {
              <p class="mvr-between">
                <span>退订系统使用费:</span>
                <span>{{ refund.serviceFee() | yuan }} x{{ estimate.nightCount }}间/夜</span>
              </p>
            }
            @if (estimate.handlingFee) {
              <p class="mvr-between">
                <span>预估退订手续费:</span> <span>{{ estimate.handlingFee | yuan }}</span>
              </p>
            }
          </section>
        }
      </app-refund-frame>
    </ion-content>
    @if (estimate()) {
      <ion-footer>
        <div class="mvr-foot">
          <ion-button
            [disabled]="refund.serviceFee() === undefined"
            (throttleClick)="refund.applyReturn(choice())"
          >
            确认退订
          </ion-button>
        </div>
      </ion-footer>
    }
  `,
  styleUrl: '../../../hotel/orders/refund/refund-pages.scss',
  providers: [IntHotelRefundService],
})
export class IntHotelRefundConfirmPage {
  protected readonly refund = inject(IntHotelRefundService);
  /**
   * The same signal feeds the estimate and the request, so the nights that are priced are the ones
   * that are sent.
   */
  protected readonly choice = this.refund.passedChoice;
  /**
   * Also runs again when `applyReturn` reports changed terms, because that replaces the order, the
   * fee and `now` in the service. The user then sees the new amounts.
   */
  protected readonly estimate = computed(() => {
    const order = this.refund.order();
    const [serviceFee, now] = [this.refund.serviceFee(), this.refund.now()];
    // Without an order the result is empty, which hides both the card and the footer with the
    // button.
    return order && refundEstimateOf({ order, serviceFee, now }, this.choice());
  });

  /**
   * `takeUntilDestroyed` without an argument needs an injection context, so this subscription has
   * to be made in the constructor.
   */
  constructor() {
    // A failed request arrives here as null, not as an error. Null differs from undefined, so the
    // button becomes usable even then, and `applyReturn` asks for the fee once more.
    this.refund
      .loadServiceFee('refused')
      .pipe(takeUntilDestroyed())
      .subscribe(fee => this.refund.serviceFee.set(fee));
  }
}
