import { Component, input } from '@angular/core';
import { OrderItemComponent } from '@app/mine/orders/order-item/order-item.component';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import type { DateGroup } from './itinerary';

@Component({
  selector: 'app-time-line',
  imports: [FormatDatePipe, OrderItemComponent],
  templateUrl: './time-line.component.html',
  styleUrl: './time-line.component.scss',
})
export class TimeLineComponent {
  readonly groups = input.required<readonly DateGroup[]>();
}
