import { AsyncPipe } from '@angular/common';
import { Component, ViewEncapsulation, computed, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { alertCircle, removeCircleOutline } from 'ionicons/icons';
import type { PersonName } from '@app/people/records';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { NameUtils } from '@app/shared/format/names/name-utils';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';

export interface ShownPassenger extends PersonName {
  passengerName?: string;
  belongedDeptName?: string;
  docType?: string;
  docNo?: string;
  approvalNo?: string;
  projectName?: string;
}

/**
 * One passenger of a fill order. What a product shows beyond that stands inside: below the document, or where the
 * marks `beside` (the name), `warning` and `last` tell.
 */
@Component({
  selector: 'app-passenger-card',
  imports: [AsyncPipe, DictValuePipe, IonIcon, ThrottleClickDirective],
  templateUrl: './passenger-card.component.html',
  styleUrl: './passenger-card.component.scss',
  // The parts that a product puts inside look like the card's own.
  encapsulation: ViewEncapsulation.None,
})
export class PassengerCardComponent {
  readonly passenger = input.required<ShownPassenger>();
  /** What is missing or wrong; only without it do the facts of the trip show. */
  readonly problems = input<readonly string[]>([]);
  /** The product warns inside. */
  readonly hasWarning = input(false);
  readonly canDelete = input(true);
  readonly remove = output<void>();
  readonly edit = output<void>();

  /** Somebody without a name that goes with the document still has to be told from the others. */
  protected readonly name = computed(
    () => this.passenger().passengerName || NameUtils.getName(this.passenger()),
  );

  constructor() {
    addIcons({ alertCircle, removeCircleOutline });
  }
}
