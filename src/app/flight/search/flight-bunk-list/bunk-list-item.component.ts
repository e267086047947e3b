/*
 * Presents one fare and reports what the user does with it to the parent through outputs. The tags
 * come from the injected CabinVariant, so the same component serves corporate and government
 * lists. Booking first passes through confirmNoReceipt, and the parent hears of it only if that
 * succeeds.
 */
import { AsyncPipe } from '@angular/common';
import { Component, computed, inject, input, output } from '@angular/core';
import { AlertService } from '@app/core/feedback/alert.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { BunkSeatPipe } from '@app/shared/format/pipes/bunk-seat.pipe';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { DiscountPipe } from '@app/shared/format/pipes/discount.pipe';
import { FlightPrizePointTagPipe } from '@app/shared/format/pipes/flight-prize-point-tag.pipe';
import { PlainYuanPipe } from '@app/shared/format/pipes/yuan.pipe';
import type { BunkInfo } from '../../shared/flight-records';
import { confirmNoReceipt } from '../../shared/purchase-external-confirm/confirm-no-receipt';
import { CabinVariant } from './cabin-variant';

/** Shows a fare of a flight, with its rules and the button that books it. */
@Component({
  selector: 'app-bunk-list-item',
  imports: [
    AsyncPipe,
    BunkSeatPipe,
    DictValuePipe,
    DiscountPipe,
    FlightPrizePointTagPipe,
    PlainYuanPipe,
    ThrottleClickDirective,
  ],
  templateUrl: './bunk-list-item.component.html',
  styleUrl: './bunk-list-item.component.scss',
})
export class BunkListItemComponent {
  /**
   * CabinVariant is abstract and has no provider of its own, so a surrounding injector must supply
   * tmcCabinVariant or govCabinVariant, or creating this component fails.
   */
  protected readonly cabinVariant = inject(CabinVariant);
  private readonly windows = inject(PopWindowService);
  private readonly alert = inject(AlertService);

  readonly item = input.required<BunkInfo>();
  readonly isOnBusiness = input(true);
  readonly isChangeOrder = input(false);
  readonly placeOrder = output<BunkInfo>();
  readonly showPolicy = output<BunkInfo>();

  /**
   * The business flag matters to the corporate variant, which adds the purchasing fee tag on
   * business trips only; the government variant ignores it.
   */
  protected readonly tags = computed(() => this.cabinVariant.tags(this.item(), this.isOnBusiness()));

  protected showMessage(message: string): void {
    void this.alert.showAlertWithSingleButton({ message });
  }

  /**
   * Reads the fare once before waiting, so the fare that was confirmed is the one emitted, even if
   * the input changes meanwhile.
   */
  protected async book(): Promise<void> {
    const bunk = this.item();
    if (await confirmNoReceipt(this.windows, bunk, true)) this.placeOrder.emit(bunk);
  }
}
