import { CdkFixedSizeVirtualScroll, CdkVirtualForOf, CdkVirtualScrollViewport } from '@angular/cdk/scrolling';
import { Component, effect, input, output, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import type { FlightInfo } from '../../shared/flight-records';
import { FlightListItemComponent } from '../flight-list-item/flight-list-item.component';

/** The flights in view, or what stands in their place. */
@Component({
  selector: 'app-flight-rows',
  imports: [
    CdkFixedSizeVirtualScroll,
    CdkVirtualForOf,
    CdkVirtualScrollViewport,
    ErrorStatusComponent,
    FlightListItemComponent,
    IonButton,
    IonSkeletonText,
    ThrottleClickDirective,
  ],
  templateUrl: './flight-rows.component.html',
  styleUrl: './flight-rows.component.scss',
})
export class FlightRowsComponent {
  readonly flights = input.required<readonly FlightInfo[]>();
  readonly lowestPrice = input(Infinity);
  readonly errorStatus = input<string>();
  /** There are flights, but the filters let none pass. */
  readonly isFiltered = input(false);
  readonly selectFlight = output<FlightInfo>();
  readonly retry = output<void>();
  readonly clearFilters = output<void>();

  /** The height of a row with the gap above it; the styles of the row keep to it. */
  protected readonly rowHeight = 108;
  protected readonly skeletons = [1, 2, 3, 4, 5, 6];
  private readonly viewport = viewChild(CdkVirtualScrollViewport);

  constructor() {
    // Another order or another answer starts at its top.
    effect(() => {
      this.flights();
      this.viewport()?.scrollToIndex(0);
    });
  }

  /** A row stays where it is and takes the next flight: cheaper than to move it. */
  protected readonly placeOf = (index: number): number => index;
}
