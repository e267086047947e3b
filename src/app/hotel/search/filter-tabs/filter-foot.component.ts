/*
 * Offers one button to clear a filter and one to confirm it. It holds no selection itself and only
 * reports the taps, so the parent has to do the clearing and applying.
 */
import { Component, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';

/** The buttons of a filter. They stay in view while the options scroll. */
@Component({
  selector: 'app-hotel-filter-foot',
  imports: [IonButton, ThrottleClickDirective],
  template: `
    <ion-button fill="outline" (throttleClick)="clear.emit()">{{ clearText() }}</ion-button>
    <ion-button (throttleClick)="done.emit()">确定</ion-button>
  `,
  styles: `
    :host {
      position: sticky;
      z-index: 1;
      bottom: 0;
    }
  `,
  host: { class: 'mvr-foot' },
})
export class HotelFilterFootComponent {
  /**
   * Only this label can be changed by the parent; the other is fixed.
   */
  readonly clearText = input('清空');
  readonly clear = output<void>();
  readonly done = output<void>();
}
