import { Component, inject, input, output } from '@angular/core';
import { Analytics } from '@app/core/reporting/analytics';
import { CopyToClipboardDirective } from '@app/shared/format/directives/copy-to-clipboard.directive';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { FormatDayPipe } from '@app/shared/format/pipes/format-day.pipe';
import { HotelDaysPipe } from '@app/shared/format/pipes/hotel-days.pipe';
import type { Hotel } from '../../../records';
import { HotelDatePickerService } from '../../hotel-date-picker.service';
import type { SupplierGroups } from '../supplier-rooms';

/** The bar that stays in view above the rooms: address of the hotel, dates, and supplier tabs. */
@Component({
  selector: 'app-hotel-room-filter-bar',
  imports: [CopyToClipboardDirective, FormatDatePipe, FormatDayPipe, HotelDaysPipe, ThrottleClickDirective],
  templateUrl: './hotel-room-filter-bar.component.html',
  styleUrl: './hotel-room-filter-bar.component.scss',
})
export class HotelRoomFilterBarComponent {
  private readonly datePicker = inject(HotelDatePickerService);

  readonly hotel = input.required<Hotel>();
  readonly pickedDays = input.required<readonly string[]>();
  readonly tabs = input<SupplierGroups['tabs']>([]);
  readonly supplierType = input('Recommend');
  readonly dateChange = output<readonly string[]>();
  readonly supplierChange = output<string>();
  readonly showMap = output<void>();
  readonly showDetail = output<void>();
  /**
   * Emits when the user taps the dates, before the calendar opens. The booking form opens only half a second
   * after a tap on a room. If the user taps the dates in this time, the page cancels the booking form,
   * because it would cover the calendar.
   */
  readonly openDays = output<void>();

  protected async onOpenCalendar(): Promise<void> {
    this.openDays.emit();
    const days = await this.datePicker.pick(this.pickedDays(), this.hotel().hasNinetyDaysPrice ? 90 : 30);
    if (days) this.dateChange.emit(days);
  }

  protected onClickTag(type: string): void {
    Analytics.trackEvent('HotelSupplierTag');
    this.supplierChange.emit(type);
  }
}
