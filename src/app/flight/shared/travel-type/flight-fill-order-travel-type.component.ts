import { Component, input, output } from '@angular/core';
import { TravelTypeChoiceComponent } from '@app/shared/ui/travel-type-choice/travel-type-choice.component';

/**
 * In the booking form, the user can change between business and private trip. Their fares differ, so after a
 * change the user has to choose the flights again.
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
