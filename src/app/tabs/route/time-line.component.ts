import { Component, input } from '@angular/core';
import { OrderItemComponent } from '@app/mine/orders/order-item/order-item.component';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import type { CityGroup, DateGroup } from './itinerary';

@Component({
  selector: 'app-time-line',
  imports: [FormatDatePipe, OrderItemComponent],
  templateUrl: './time-line.component.html',
  styleUrl: './time-line.component.scss',
})
export class TimeLineComponent {
  readonly groups = input.required<readonly DateGroup[]>();

  /**
   * Returns true if the heading of a city is small, because the trip above it goes to the same city on the
   * same day.
   */
  protected isRepeated(group: DateGroup, city: CityGroup): boolean {
    const groups = this.groups();
    const before = groups[groups.indexOf(group) - 1];
    const day = (text: string) => text.slice(0, 10);
    return (
      group.list[0] === city &&
      before?.list.at(-1)?.arrivalCity === city.arrivalCity &&
      day(before.departureTime) === day(group.departureTime)
    );
  }
}
