/*
 * Draws the overrun card only while the injected service reports a violation, and keeps no state
 * of its own. Reasons, details and validity flow from the service into the card, and the
 * `showReasonModal` event goes back to the same service.
 */
import { Component, inject } from '@angular/core';
import { PassengerOverrunInfoComponent } from '@app/policy/passenger-overrun-info/passenger-overrun-info.component';
import { OverrunCardComponent } from '../../booking/fill-order/overrun-card.component';
import { FlightFillOrderOverrunService } from './flight-fill-order-overrun.service';

/** Shows in the government booking form how the trip violates the travel policy. */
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
  /**
   * Not provided by this component, so the instance comes from an injector further up and is
   * shared with whatever else injects it there.
   */
  protected readonly overrun = inject(FlightFillOrderOverrunService);
}
