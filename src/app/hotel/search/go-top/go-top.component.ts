/*
 * Shows a round button and emits `goTop` when it is tapped; the scrolling is up to the parent. The
 * host puts itself in the `fixed` slot, so that it stays in place inside an `ion-content` while
 * the page scrolls beneath it.
 */
import { Component, output } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';

/** A button that scrolls a long page back to the top. */
@Component({
  selector: 'app-hotel-go-top',
  imports: [ThrottleClickDirective],
  template: `
    <button type="button" aria-label="回到顶部" (throttleClick)="goTop.emit()">
      <img src="assets/icon/hotel/go-top.svg" alt="" />
    </button>
  `,
  styles: `
    :host {
      right: 16px;
      bottom: calc(24px + var(--mvr-safe-bottom));
    }
    button {
      display: flex;
      align-items: center;
      justify-content: center;
      width: 44px;
      height: 44px;
      border: 0;
      border-radius: 50%;
      background: var(--mvr-card);
      box-shadow: 0 2px 8px rgb(0 0 0 / 16%);
    }
    img {
      width: 22px;
    }
  `,
  host: { slot: 'fixed' },
})
export class HotelGoTopComponent {
  /**
   * Carries no value, as the tap itself is the whole message.
   */
  readonly goTop = output<void>();
}
