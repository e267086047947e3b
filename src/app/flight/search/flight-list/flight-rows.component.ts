/*
 * Passes flights and their status to the shared result rows and draws each flight as a list item.
 * It keeps no state: a tap on a flight, a retry or the clearing of the filters goes to the parent
 * as an event, and the result comes back through the inputs.
 */
import { Component, input, output } from '@angular/core';
import { ResultRowsComponent } from '@app/shared/ui/result-rows/result-rows.component';
import type { FlightInfo } from '../../shared/flight-records';
import { FlightListItemComponent } from '../flight-list-item/flight-list-item.component';

/** The flights of a list, or its loading, error or empty state. */
@Component({
  selector: 'app-flight-rows',
  imports: [FlightListItemComponent, ResultRowsComponent],
  template: `
    <app-result-rows
      [items]="flights()"
      [errorStatus]="errorStatus()"
      [isFiltered]="isFiltered()"
      (retry)="retry.emit()"
      (clearFilters)="clearFilters.emit()"
    >
      <ng-template let-flight>
        <app-flight-list-item [item]="flight" (click)="selectFlight.emit($event)" />
      </ng-template>
    </app-result-rows>
  `,
  styles: `
    :host {
      display: block;
      height: 100%;
    }
  `,
})
export class FlightRowsComponent {
  readonly flights = input.required<readonly FlightInfo[]>();
  /**
   * FlightListService leaves its status undefined while there are flights to show.
   */
  readonly errorStatus = input<string>();
  /** Whether there are flights, but the filters hide them all. */
  readonly isFiltered = input(false);
  readonly selectFlight = output<FlightInfo>();
  readonly retry = output<void>();
  readonly clearFilters = output<void>();
}
