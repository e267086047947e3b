/*
 * Lists the chosen passengers, with a heading and a button to add more if the user may book for
 * others. The component holds no state: it reads the passengers from PassengerPickingService and
 * passes adding, editing and removing back to it.
 */
import { Component, inject } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { addCircleOutline } from 'ionicons/icons';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FlightPassengerInfoComponent } from '../../booking/fill-order/flight-passenger-info.component';
import { PassengerPickingService } from '../../booking/fill-order/passenger-picking.service';

/**
 * A passenger may have no id, so the position serves as the key instead, and removal passes the
 * position too. With the heading present, the first passenger isn't the first child and keeps its
 * top border as a divider.
 */
@Component({
  selector: 'app-flight-passenger-list',
  imports: [FlightPassengerInfoComponent, IonIcon, ThrottleClickDirective],
  template: `
    @if (picking.canBookingForOthers()) {
      <div class="mvr-between">
        <h2>乘机人</h2>
        <button class="mvr-plain-button" type="button" (throttleClick)="picking.addTraveler()">
          <ion-icon name="add-circle-outline" aria-hidden="true" />添加乘机人
        </button>
      </div>
    }
    @for (passenger of picking.selectedPassengers(); track passenger.id ?? $index) {
      <app-flight-passenger-info
        [passenger]="passenger"
        [problem]="passenger.errorMsg"
        [canDelete]="picking.canDelete(passenger)"
        (remove)="picking.removeTraveler(passenger, $index)"
        (edit)="picking.editTravelInfo(passenger)"
      />
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .mvr-between {
      padding: 2px 8px 2px 16px;
    }
    button {
      display: flex;
      align-items: center;
      gap: 4px;
      padding: 0 8px;
      color: var(--mvr-primary-text);
      font-size: 14px;
    }
    ion-icon {
      font-size: 18px;
    }
    app-flight-passenger-info {
      border-top: 1px solid var(--mvr-line);
    }
    app-flight-passenger-info:first-child {
      border-top: 0;
    }
  `,
  host: { class: 'mvr-group' },
  providers: [PassengerPickingService],
})
export class FlightPassengerListComponent {
  /**
   * Provided by this component, so it lives and ends with the list.
   */
  protected readonly picking = inject(PassengerPickingService);

  constructor() {
    // The template names the icon as a string, so it must be registered; addCircleOutline becomes
    // add-circle-outline.
    addIcons({ addCircleOutline });
  }
}
