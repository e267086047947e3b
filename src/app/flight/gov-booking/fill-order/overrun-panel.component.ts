import { Component, inject } from '@angular/core';
import { PassengerOverrunInfoComponent } from '@app/policy/passenger-overrun-info/passenger-overrun-info.component';
import { FlightFillOrderOverrunService } from './flight-fill-order-overrun.service';

/** How the trip breaks the travel policy, once it does. */
@Component({
  selector: 'app-overrun-panel',
  imports: [PassengerOverrunInfoComponent],
  template: `
    @if (overrun.wasOverrun()) {
      <app-passenger-overrun-info
        [overrunInfo]="overrun.overrunInfo()"
        [isOverrunValid]="overrun.isOverrunValid()"
        (showReasonModal)="overrun.showOverrunReason()"
      />
    }
  `,
  styles: 'app-passenger-overrun-info { margin: 0 }',
})
export class OverrunPanelComponent {
  protected readonly overrun = inject(FlightFillOrderOverrunService);
}
