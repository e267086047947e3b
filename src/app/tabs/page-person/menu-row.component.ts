/*
 * Draws one tappable row of a menu with an icon, a text, a note and an arrow. It holds no state
 * and does no navigation of its own: a click passes through the throttling directive and leaves as
 * the `open` output, so the parent decides what happens.
 */
import { Component, input, output } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';

@Component({
  selector: 'app-menu-row',
  imports: [ThrottleClickDirective],
  template: `
    <button type="button" class="mvr-tap" (throttleClick)="open.emit()">
      <img [src]="'assets/icon/account/' + icon() + '.svg'" alt="" />
      <span class="text">{{ text() }}</span>
      <span class="note">{{ note() }}</span>
      <img class="arrow" src="assets/icon/common/right-arrow.svg" alt="" />
    </button>
  `,
  styles: `
    button {
      display: flex;
      align-items: center;
      width: 100%;
      min-height: 52px;
      padding: 0 16px;
      font-size: 15px;
    }
    img {
      width: 22px;
      height: 22px;
    }
    .text {
      margin-inline: 12px;
    }
    .note {
      flex: 1;
      min-width: 0;
      color: var(--mvr-text-2);
      font-size: 13px;
      text-align: end;
    }
    .arrow {
      width: 16px;
      height: 16px;
    }
  `,
})
export class MenuRowComponent {
  /** A picture of assets/icon/account. */
  readonly icon = input.required<string>();
  readonly text = input.required<string>();
  /**
   * Optional. Without it the span is still drawn, and its `flex: 1` keeps the arrow at the far
   * end.
   */
  readonly note = input('');
  readonly open = output<void>();
}
