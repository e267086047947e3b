import { Component, computed, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { alertCircle, checkmarkCircle } from 'ionicons/icons';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import type { FlightTravellerPolicyCheck } from '../records';
import { RecommendedFare, namesOf, overrunDetails } from './overrun-details';

/** How the chosen flights violate the travel policy, with buttons for a cheaper flight and the reasons. */
@Component({
  selector: 'app-passenger-overrun-info',
  imports: [IonButton, IonIcon, ThrottleClickDirective],
  templateUrl: './passenger-overrun-info.component.html',
  styleUrl: './passenger-overrun-info.component.scss',
  host: { class: 'mvr-card' },
})
export class PassengerOverrunInfoComponent {
  readonly overrunInfo = input.required<readonly FlightTravellerPolicyCheck[]>();
  /** Whether every violation that needs a reason has one. */
  readonly isOverrunValid = input(false);
  /** Whether the organisation lists reasons for these violations. */
  readonly needsReasons = input(true);
  /** One entry per route. */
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
