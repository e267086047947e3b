import { AsyncPipe } from '@angular/common';
import { Component, computed, input } from '@angular/core';
import { AcrossDaysPipe } from '@app/shared/format/pipes/across-days.pipe';
import { AirlineImgPipe } from '@app/shared/format/pipes/airline-img.pipe';
import { DiscountPipe } from '@app/shared/format/pipes/discount.pipe';
import { DurationPipe } from '@app/shared/format/pipes/duration.pipe';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';
import { PlaneTypePipe } from '@app/shared/resources/plane-type.pipe';
import type { FlightInfo } from '../../shared/flight-records';

/**
 * A card with a replacement flight, on the page of an order that was cancelled because its fare had changed.
 * A tap on the card opens the booking form.
 */
@Component({
  selector: 'app-alert-flight-info',
  imports: [
    YuanPipe,
    AcrossDaysPipe,
    AirlineImgPipe,
    AsyncPipe,
    DiscountPipe,
    DurationPipe,
    FormatDatePipe,
    PlaneTypePipe,
  ],
  templateUrl: './alert-flight-info.component.html',
  styleUrl: './alert-flight-info.component.scss',
})
export class AlertFlightInfoComponent {
  readonly flight = input<FlightInfo>();
  protected readonly bunk = computed(() => this.flight()?.bunks?.[0]);
}
