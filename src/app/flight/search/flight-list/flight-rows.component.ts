import { Component, input, output } from '@angular/core';
import { ResultRowsComponent } from '@app/shared/ui/result-rows/result-rows.component';
import type { FlightInfo } from '../../shared/flight-records';
import { FlightListItemComponent } from '../flight-list-item/flight-list-item.component';

/** The flights in view, or what stands in their place. */
@Component({
  selector: 'app-flight-rows',
  imports: [FlightListItemComponent, ResultRowsComponent],
  template: `
    <app-result-rows
      [items]="flights()"
      [errorStatus]="errorStatus()"
      [message]="message()"
      [isFiltered]="isFiltered()"
      (retry)="retry.emit()"
      (clearFilters)="clearFilters.emit()"
    >
      <ng-template let-flight>
        <app-flight-list-item
          [item]="flight"
          [lowestPrice]="lowestPrice()"
          (click)="selectFlight.emit($event)"
        />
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
  readonly lowestPrice = input(Infinity);
  readonly errorStatus = input<string>();
  /** Stands in place of the text of that status. */
  readonly message = input<string>();
  /** There are flights, but the filters let none pass. */
  readonly isFiltered = input(false);
  readonly selectFlight = output<FlightInfo>();
  readonly retry = output<void>();
  readonly clearFilters = output<void>();
}
