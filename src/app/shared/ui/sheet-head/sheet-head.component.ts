import { Component, inject, input, output } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { closeOnBackButton } from '@app/core/feedback/close-on-back-button';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';

/**
 * The title of a sheet with a close button. The content of this element, such as an icon, is shown before the
 * title.
 */
@Component({
  selector: 'app-sheet-head',
  imports: [ThrottleClickDirective],
  template: `
    <h2 class="mvr-title"><ng-content />{{ text() }}</h2>
    <button type="button" class="mvr-close" aria-label="关闭" (throttleClick)="leave.emit()">
      <img src="assets/icon/common/close.png" alt="" />
    </button>
  `,
  styles: `
    :host {
      position: relative;
      display: block;
      flex: none;
      padding: 14px 48px;
      text-align: center;
    }
  `,
})
export class SheetHeadComponent {
  readonly text = input.required<string>();
  readonly leave = output<void>();

  constructor() {
    // In a modal, "back" on the phone or in the browser does the same as the close button. Outside a modal,
    // `SlideCoverComponent` handles it.
    const isInWindow = !!inject(IonModalToken, { optional: true });
    closeOnBackButton(
      () => isInWindow,
      () => this.leave.emit(),
    );
  }
}
