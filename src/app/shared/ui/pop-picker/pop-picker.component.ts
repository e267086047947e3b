import { Component, computed, input, linkedSignal } from '@angular/core';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { SheetHeadComponent } from '@app/shared/ui/sheet-head/sheet-head.component';
import type { KeyValueOption } from '@app/shared/format/key-value-option';
import { injectCloseWindow } from '../alert-window/close-window';
import { ErrorStatusComponent } from '../error-status/error-status.component';

/** A sheet in which the user selects one of several options. */
@Component({
  selector: 'app-pop-picker',
  imports: [SheetHeadComponent, ErrorStatusComponent, IonRadio, IonRadioGroup],
  templateUrl: './pop-picker.component.html',
  styleUrl: './pop-picker.component.scss',
  host: { class: 'mvr-overlay' },
})
export class PopPickerComponent {
  readonly keyValues = input<readonly KeyValueOption[]>([]);
  readonly currentSelectedKeys = input<readonly string[]>([]);
  protected readonly close = injectCloseWindow();
  protected readonly presentList = computed(() =>
    this.keyValues().map(({ key, value }) => ({
      key,
      value,
      selected: this.currentSelectedKeys().includes(key),
    })),
  );
  protected readonly selectedKey = linkedSignal(
    () => this.presentList().find(option => option.selected)?.key,
  );

  protected choose(key: string): void {
    this.selectedKey.set(key);
    void this.close(key);
  }
}
