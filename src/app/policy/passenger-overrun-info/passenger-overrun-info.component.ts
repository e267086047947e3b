import { Component, computed, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { alertCircle, checkmarkCircle } from 'ionicons/icons';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import type { FlightTravellerPolicyCheck } from '../records';
import { RecommendedFare, namesOf, overrunDetails } from './overrun-details';

/**
 * Shows how the chosen flights violate the travel policy. One button switches to a cheaper flight. Another
 * button opens the list from which the user chooses a reason for the violation.
 */
@Component({
  selector: 'app-passenger-overrun-info',
  imports: [IonButton, IonIcon, ThrottleClickDirective],
  templateUrl: './passenger-overrun-info.component.html',
  styleUrl: './passenger-overrun-info.component.scss',
  host: { class: 'mvr-card' },
})
export class PassengerOverrunInfoComponent {
  readonly overrunInfo = input.required<readonly FlightTravellerPolicyCheck[]>();
  /** Whether the user has given all reasons that are required for the violations. */
  readonly isOverrunValid = input(false);
  readonly needsReasons = input(true);
  /** For each route, the cheaper flight that the gateway recommends, if there is one. */
  readonly recommendPriceInfoList = input<readonly (RecommendedFare | null | undefined)[]>([]);
  readonly showReasonModal = output<void>();
  readonly changeFlight = output<number>();

  protected readonly names = computed(() => namesOf(this.overrunInfo().filter(({ overrun }) => overrun)));
  protected readonly routes = computed(() =>
    overrunDetails(this.overrunInfo(), this.recommendPriceInfoList()),
  );

  constructor() {
    addIcons({ alertCircle, checkmarkCircle });
  }
}
