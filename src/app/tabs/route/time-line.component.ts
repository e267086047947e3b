import { Component, inject, input } from '@angular/core';
import { RouterService } from '@app/core/navigation/router.service';
import { CommonOrderItemComponent } from '@app/mine/orders/common-order-item/common-order-item.component';
import { FlightOrderItemComponent } from '@app/mine/orders/flight-order-item/flight-order-item.component';
import { HotelOrderItemComponent } from '@app/mine/orders/hotel-order-item/hotel-order-item.component';
import { TrainOrderItemComponent } from '@app/mine/orders/train-order-item/train-order-item.component';
import type { OrderListItem } from '@app/mine/orders/records';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import type { DateGroup } from './itinerary';

@Component({
  selector: 'app-time-line',
  imports: [
    CommonOrderItemComponent,
    FlightOrderItemComponent,
    FormatDatePipe,
    HotelOrderItemComponent,
    ThrottleClickDirective,
    TrainOrderItemComponent,
  ],
  templateUrl: './time-line.component.html',
  styleUrl: './time-line.component.scss',
})
export class TimeLineComponent {
  private readonly router = inject(RouterService);
  readonly groups = input.required<readonly DateGroup[]>();

  protected open({ bizType, id }: OrderListItem): void {
    void this.router.push(`${bizType.toLowerCase()}-detail/${id}`);
  }
}
