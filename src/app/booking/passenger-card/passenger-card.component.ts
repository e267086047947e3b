import { AsyncPipe } from '@angular/common';
import { Component, ViewEncapsulation, computed, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { alertCircle, removeCircleOutline } from 'ionicons/icons';
import type { PersonName } from '@app/people/records';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { NameUtils } from '@app/shared/format/names/name-utils';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { LongNameComponent } from '@app/shared/ui/long-name/long-name.component';

export interface ShownPassenger extends PersonName {
  passengerName?: string;
  belongedDeptName?: string;
  docType?: string;
  docNo?: string;
  approvalNo?: string;
  projectName?: string;
}

/**
 * A passenger in a booking form. A product can put its own content into the card. An attribute of the content
 * sets the place:
 * - `beside`: next to the name
 * - `warning`: below the `problems`
 * - `last`: at the end of the card
 * - no attribute: below the passenger's document
 */
@Component({
  selector: 'app-passenger-card',
  imports: [AsyncPipe, DictValuePipe, IonIcon, LongNameComponent, ThrottleClickDirective],
  templateUrl: './passenger-card.component.html',
  styleUrl: './passenger-card.component.scss',
  // The styles also apply to the content that a product puts inside.
  encapsulation: ViewEncapsulation.None,
})
export class PassengerCardComponent {
  readonly passenger = input.required<ShownPassenger>();
  /** Messages about missing or wrong data of the passenger. */
  readonly problems = input<readonly string[]>([]);
  /**
   * True if the parent puts an element with the attribute `warning` between the component's tags. The card
   * then hides `approvalNo` and `projectName`.
   */
  readonly hasWarning = input(false);
  readonly canDelete = input(true);
  readonly remove = output<void>();
  readonly edit = output<void>();

  /**
   * `passengerName` is empty if, for example, the document needs an English name and only the Chinese one is
   * known. The card then shows the known name.
   */
  protected readonly name = computed(
    () => this.passenger().passengerName || NameUtils.getName(this.passenger()),
  );

  constructor() {
    addIcons({ alertCircle, removeCircleOutline });
  }
}
