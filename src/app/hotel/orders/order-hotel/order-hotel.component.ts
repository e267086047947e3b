/*
 * Shows the name, address and, if there is one, phone number of a hotel as buttons, and turns
 * clicks on them into three outputs without a value. The parent knows the order and does the
 * actual booking, map or call. One input, isKnown, governs the name and the address together: if
 * it is false, both buttons are disabled, the arrow disappears and the address icon changes.
 */
import { Component, input, output } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';

/** The hotel of an order. A tap on its name starts a new booking. */
@Component({
  selector: 'app-order-hotel',
  imports: [ThrottleClickDirective],
  template: `
    <button
      type="button"
      class="mvr-plain-button mvr-between"
      [disabled]="!isKnown()"
      (throttleClick)="bookAgain.emit()"
    >
      <b class="mvr-grow">{{ name() }}</b>
      @if (isKnown()) {
        <img src="assets/icon/common/right-arrow.png" alt="查看房型" />
      }
    </button>
    <button
      type="button"
      class="mvr-plain-button mvr-row"
      [disabled]="!isKnown()"
      (throttleClick)="map.emit()"
    >
      <img
        [src]="isKnown() ? 'assets/icon/hotel/address-on.svg' : 'assets/icon/hotel/address.svg'"
        alt="地址"
      />
      <span class="mvr-grow">{{ address() }}</span>
    </button>
    @if (tel()) {
      <button type="button" class="mvr-plain-button mvr-row" (throttleClick)="call.emit()">
        <img src="assets/icon/hotel/tel-on.svg" alt="电话" />
        <span class="mvr-grow">{{ tel() }}</span>
      </button>
    }
  `,
  styles: `
    :host {
      display: block;
      margin-bottom: 8px;
    }
    // Orders without the mark 因公 or 因私: the name is the first line of its card, and its button is higher than
    // its text.
    :host(:first-child) {
      margin-top: -8px;
    }
    // Reduces the gap between the lines, whose buttons are higher than their text.
    .mvr-row {
      margin-top: -8px;
    }
    button {
      width: 100%;
      padding: 8px 0;
      font-size: 14px;
      line-height: 1.45;
    }
    b {
      font-size: 17px;
      font-weight: 600;
    }
    span {
      color: var(--mvr-text-2);
      overflow-wrap: anywhere;
    }
    img {
      flex: none;
      width: 16px;
      height: 16px;
    }
  `,
})
export class OrderHotelComponent {
  /**
   * While this is undefined, the button remains and its text is empty.
   */
  readonly name = input<string>();
  readonly address = input<string>();
  /**
   * Undefined or an empty text removes the phone button, and with it the only source of the call
   * output.
   */
  readonly tel = input<string>();
  /** False if the hotel search does not know the hotel: rooms and map can't be opened. */
  readonly isKnown = input(true);
  readonly bookAgain = output<void>();
  readonly map = output<void>();
  /**
   * Independent of isKnown: a hotel that the search doesn't know can still be phoned.
   */
  readonly call = output<void>();
}
