import { Component, inject } from '@angular/core';
import { PassengerOverrunInfoComponent } from '@app/policy/passenger-overrun-info/passenger-overrun-info.component';
import { OverrunCardComponent } from '../../booking/fill-order/overrun-card.component';
import { FlightFillOrderOverrunService } from './flight-fill-order-overrun.service';

/** How the trip breaks the travel policy, once it does. */
@Component({
  selector: 'app-overrun-panel',
  imports: [OverrunCardComponent, PassengerOverrunInfoComponent],
  template: `
    @if (overrun.wasOverrun()) {
      <app-overrun-card [reasons]="overrun.overrunReason()"
        ><app-passenger-overrun-info
          [overrunInfo]="overrun.overrunInfo()"
          [isOverrunValid]="overrun.isOverrunValid()"
          [needsReasons]="overrun.needsReasons()"
          (showReasonModal)="overrun.showOverrunReason()"
      /></app-overrun-card>
    }
  `,
  styles: 'app-overrun-card { margin: 0 }',
})
export class OverrunPanelComponent {
  protected readonly overrun = inject(FlightFillOrderOverrunService);
}
