/*
 * Draws a wide button with an optional picture, a text, a note and an arrow. It doesn't navigate:
 * a tap emits `open`, and the parent decides what happens. The picture is left out while `icon` is
 * empty; the name "star" would load assets/icon/account/star.svg.
 */
import { Component, input, output } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';

/** A menu row that opens another page. */
@Component({
  selector: 'app-menu-row',
  imports: [ThrottleClickDirective],
  template: `
    <button type="button" class="mvr-plain-button" (throttleClick)="open.emit()">
      @if (icon()) {
        <img [src]="'assets/icon/account/' + icon() + '.svg'" alt="" />
      }
      {{ text() }}
      <span class="mvr-grow mvr-ellipsis">{{ note() }}</span>
      <img class="arrow" src="assets/icon/common/right-arrow.png" alt="" />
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
      white-space: nowrap;
    }
    img {
      width: 22px;
      height: 22px;
      margin-inline-end: 12px;
    }
    span {
      margin-inline-start: 16px;
      color: var(--mvr-text-2);
      font-size: 13px;
      text-align: end;
    }
    .arrow {
      width: 16px;
      height: 16px;
      margin: 0;
    }
  `,
})
export class MenuRowComponent {
  /** The name of a picture in assets/icon/account. */
  readonly icon = input('');
  readonly text = input.required<string>();
  /**
   * Accepts undefined so that a parent can bind a value it doesn't have yet; the template then
   * shows an empty note.
   */
  readonly note = input<string | undefined>('');
  readonly open = output<void>();
}
