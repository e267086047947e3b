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
 * A passenger in a booking form. The product puts its own content inside: by default below the document, or
 * with the attribute `beside` (next to the name), `warning` or `last`.
 */
@Component({
  selector: 'app-passenger-card',
  imports: [AsyncPipe, DictValuePipe, IonIcon, ThrottleClickDirective],
  templateUrl: './passenger-card.component.html',
  styleUrl: './passenger-card.component.scss',
  // The styles also apply to the content that a product puts inside.
  encapsulation: ViewEncapsulation.None,
})
export class PassengerCardComponent {
  readonly passenger = input.required<ShownPassenger>();
  /** Messages about missing or wrong data. While there are any, approval and project are hidden. */
  readonly problems = input<readonly string[]>([]);
  /** True if the product shows a `warning` of its own inside the card. It hides approval and project, too. */
  readonly hasWarning = input(false);
  readonly canDelete = input(true);
  readonly remove = output<void>();
  readonly edit = output<void>();

  /** Without a name that fits the document, `passengerName` is empty; the card then shows any known name. */
  protected readonly name = computed(
    () => this.passenger().passengerName || NameUtils.getName(this.passenger()),
  );

  constructor() {
    addIcons({ alertCircle, removeCircleOutline });
  }
}
