/*
 * Shows one traveller and reports ticks and edit requests to its parent through outputs. `toggle`
 * flips the current state and passes it to `check`, which writes it to the record and to the local
 * signal before it emits `tick`.
 */
import { AsyncPipe } from '@angular/common';
import { Component, booleanAttribute, input, linkedSignal, output } from '@angular/core';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { NamePipe } from '@app/shared/format/pipes/name.pipe';
import type { FrequentTraveller } from '../../records';

/** A row of a traveller list, with a checkbox and an edit button. */
@Component({
  selector: 'app-traveller-item',
  imports: [AsyncPipe, DictValuePipe, IonCheckbox, NamePipe, ThrottleClickDirective],
  templateUrl: './traveller-item.component.html',
  styleUrl: './traveller-item.component.scss',
})
export class TravellerItemComponent {
  readonly traveller = input.required<FrequentTraveller>();
  readonly canSelect = input(true, { transform: booleanAttribute });
  /** Whether the row's checkbox is checked. By default `traveller.checked` decides. */
  readonly isTicked = input<boolean>();
  readonly edit = output<FrequentTraveller>();
  readonly tick = output<boolean>();

  /**
   * `??` lets an explicit false from the parent win over a record whose `checked` is true. A local
   * change lasts until one of the inputs changes.
   */
  protected readonly checked = linkedSignal(() => this.isTicked() ?? !!this.traveller().checked);

  protected toggle(): void {
    // `canSelect` is tested here and not in `check`, so a direct call of `check` takes effect
    // regardless.
    if (this.canSelect()) this.check(!this.checked());
  }

  protected check(checked: boolean): void {
    // Changes the parent's own object, so a row created later from the same object starts with
    // this state. Signals don't notice such a change, hence the separate `set`.
    this.traveller().checked = checked;
    this.checked.set(checked);
    this.tick.emit(checked);
  }
}
