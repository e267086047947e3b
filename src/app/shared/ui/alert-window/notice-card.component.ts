import { Component, inject, input, output } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { closeOnBackButton } from '@app/core/feedback/close-on-back-button';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';

/**
 * The card of a dialog, with an icon on its upper edge, a title and buttons. The dialog puts its own content
 * inside `<app-notice-card>`.
 */
@Component({
  selector: 'app-notice-card',
  imports: [ThrottleClickDirective],
  template: `
    @if (iconPath(); as icon) {
      <img class="mvr-notice-badge" [src]="icon" alt="" />
    }
    @if (showCloseButton()) {
      <button class="mvr-close" type="button" aria-label="关闭" (throttleClick)="closeClick.emit()">
        <img src="assets/icon/common/close.png" alt="" />
      </button>
    }
    @if (title(); as title) {
      <h2 class="title">{{ title }}</h2>
    }
    <ng-content />
    @if (buttons().length) {
      <div class="buttons">
        @for (button of buttons(); track $index) {
          <button class="mvr-plain-button" type="button" (throttleClick)="choose.emit($index)">
            {{ button }}
          </button>
        }
      </div>
    }
  `,
  styleUrl: './notice-card.component.scss',
  host: { class: 'mvr-notice' },
})
export class NoticeCardComponent {
  readonly iconPath = input<string>();
  readonly title = input<string>();
  readonly showCloseButton = input(false);
  readonly buttons = input<readonly string[]>([]);
  /** Emits the index of the tapped button. */
  readonly choose = output<number>();
  readonly closeClick = output<void>();

  constructor() {
    const window = inject(IonModalToken, { optional: true });
    // If a tap outside can close the dialog, "back" can, too. Otherwise, "back" acts like the close button or
    // the only button.
    closeOnBackButton(
      () => window?.backdropDismiss === false && (this.showCloseButton() || this.buttons().length === 1),
      () => (this.showCloseButton() ? this.closeClick.emit() : this.choose.emit(0)),
    );
  }
}
