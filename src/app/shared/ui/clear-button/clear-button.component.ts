import { Component, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { closeCircle } from 'ionicons/icons';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';

/** Empties the text field beside it, which keeps the focus. */
@Component({
  selector: 'app-clear-button',
  imports: [IonIcon, ThrottleClickDirective],
  template: `
    <button
      type="button"
      aria-label="清空"
      (pointerdown)="$event.preventDefault()"
      (throttleClick)="clear.emit()"
    >
      <ion-icon name="close-circle" aria-hidden="true" />
    </button>
  `,
  styles: `
    :host {
      flex: none;
      margin-right: var(--mvr-clear-inset, 0);
    }
    button {
      display: flex;
      align-items: center;
      justify-content: center;
      width: 44px;
      height: 44px;
      padding: 0;
      border: 0;
      background: none;
      color: var(--mvr-text-3);
      font-size: 18px;
    }
  `,
})
export class ClearButtonComponent {
  readonly clear = output<void>();

  constructor() {
    addIcons({ closeCircle });
  }
}
