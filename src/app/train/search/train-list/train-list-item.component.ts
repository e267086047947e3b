/*
 * Draws one train of the result list: times, duration, stations, price and remaining seats. It
 * only displays what it receives; pipes turn the raw values into text and colours.
 */
import { Component, input } from '@angular/core';
import { TrainSaleFlag } from '@app/core/constants';
import { CountAcrossDaysPipe } from '@app/shared/format/pipes/count-across-days.pipe';
import { TimeSpanPipe } from '@app/shared/format/pipes/time-span.pipe';
import { PlainYuanPipe } from '@app/shared/format/pipes/yuan.pipe';
import type { TrainInfo } from '../../search-records';
import { RestSeatPipe, SaleTipPipe, SeatColorPipe } from '../train-tickets';

/**
 * Price and seats depend on different fields: `canBuyNow` decides on the price, `saleFlag` on
 * whether seats or a sale hint appear. If the day count is 0, no "+" mark appears beside the
 * arrival time.
 */
@Component({
  selector: 'app-train-list-item',
  imports: [CountAcrossDaysPipe, PlainYuanPipe, RestSeatPipe, SaleTipPipe, SeatColorPipe, TimeSpanPipe],
  template: `
    @if (train(); as train) {
      <span class="time">{{ train.fromTime }}</span>
      <span class="way">
        <b>{{ train.trainNo }}</b>
        <i></i>
        {{ train.runTimeSpan | timeSpan }}
      </span>
      <span class="time arrival">
        {{ train.toTime }}
        @if (train | countAcrossDays: selectedDate(); as days) {
          <sup>+{{ days }}</sup>
        }
      </span>
      <span class="price">
        @if (train.canBuyNow) {
          <small>￥</small>{{ train.lowestPrice | plainYuan }}
        }
      </span>
      <span class="mvr-ellipsis">{{ train.fromStation }}</span>
      <span class="mvr-ellipsis to">{{ train.toStation }}</span>
      <span class="tickets">
        @if (train.saleFlag !== onSale) {
          <span class="tip">{{ train | saleTip }}</span>
        } @else {
          @for (ticket of train.tickets; track ticket.seatType) {
            @let rest = ticket | restSeat;
            <span>
              {{ rest[0] }}:
              <em [class]="ticket.seats | seatColor">{{ rest[1] }}</em>
            </span>
          }
        }
      </span>
    }
  `,
  styleUrl: './train-list-item.component.scss',
})
export class TrainListItemComponent {
  /**
   * While no train is set, the row stays empty.
   */
  readonly train = input<TrainInfo>();
  /**
   * The day from which `countAcrossDays` counts for the mark beside the arrival time.
   */
  readonly selectedDate = input('');
  /**
   * Holds the enum value for the template, which can't read imports.
   */
  protected readonly onSale = TrainSaleFlag.normal;
}
