/*
 * Copies the options of the page and keeps the selection in one of two places: `selectedIndex` for
 * a single choice, or the `isSelected` flags of the copies for several. Initialisation picks a
 * default, and later changes go through `choose` or `toggle`. Both emit the complete selection,
 * not just the change.
 */
import { Component, OnInit, input, linkedSignal, output } from '@angular/core';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';

export interface SelectionListOption {
  value: string;
  disabled?: boolean;
  isSelected?: boolean;
}

/** A list of options within a page. The user selects one of them, or several if `isMultiEnabled` is set. */
@Component({
  selector: 'app-selection-list',
  imports: [IonCheckbox, IonRadio, IonRadioGroup],
  templateUrl: './selection-list.component.html',
  styleUrl: './selection-list.component.scss',
})
export class SelectionListComponent<T extends SelectionListOption = SelectionListOption> implements OnInit {
  readonly options = input<readonly T[]>([]);
  readonly isMultiEnabled = input(false);
  readonly selectDefault = input(true);
  readonly onChange = output<T[]>();

  /**
   * The copies keep the component from writing into the page's objects. New options replace them,
   * and ticks made by the user are lost.
   */
  protected readonly list = linkedSignal(() =>
    this.options().map(option => ({
      ...option,
      isSelected: !!option.isSelected,
      disabled: !!option.disabled,
    })),
  );
  /** -1 if no option is selected. */
  protected readonly selectedIndex = linkedSignal<unknown, number>({
    source: this.list,
    // An index is meaningless in another list, so each new list resets it.
    computation: () => -1,
  });

  ngOnInit(): void {
    const first = this.selectDefault() ? this.list().findIndex(option => !option.disabled) : -1;
    if (first < 0) return;
    // Ticks the default without an event, whereas `choose` emits it.
    if (this.isMultiEnabled()) this.list()[first].isSelected = true;
    else this.choose(first);
  }

  protected choose(index: number | undefined): void {
    this.selectedIndex.set(index ?? -1);
    // An undefined index matches no position, so a cleared choice emits an empty array.
    this.onChange.emit(this.list().filter((_, position) => position === index));
  }

  protected toggle(index: number, isSelected: boolean): void {
    this.list()[index].isSelected = isSelected;
    this.onChange.emit(this.list().filter(option => option.isSelected));
  }
}
