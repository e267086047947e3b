import { Component, input, output } from '@angular/core';
import { TravelTypeChoiceComponent } from '@app/shared/ui/travel-type-choice/travel-type-choice.component';

/**
 * The choice between business and private trip in a flight booking. Their fares differ, so switching searches
 * the flights again.
 */
@Component({
  selector: 'app-flight-fill-order-travel-type',
  imports: [TravelTypeChoiceComponent],
  template: `
    <app-travel-type-choice
      consequence="切换出行类型，需要重新搜索航班"
      [isOnBusiness]="isOnBusiness()"
      (change)="change.emit($event)"
    />
  `,
})
export class FlightFillOrderTravelTypeComponent {
  readonly isOnBusiness = input(false);
  readonly change = output<boolean>();
}
