import { Component, input } from '@angular/core';

/** A row of an order page: a label, and the value that the page puts inside this element. */
@Component({
  selector: 'app-order-row',
  template: `
    <span class="label">{{ label() }}</span>
    <span class="value"
      ><span><ng-content /></span
    ></span>
  `,
  styles: `
    :host {
      display: flex;
      gap: 16px;
      padding: 7px 0;
      font-size: 14px;
      line-height: 1.45;
    }
    // Removes the space above the first row and below the last one, where the card has its own.
    :host(:first-child) {
      margin-top: -7px;
    }
    :host(:last-child) {
      margin-bottom: -7px;
    }
    .label {
      flex: none;
      color: var(--mvr-text-2);
    }
    .value {
      flex: 1;
      min-width: 0;
      text-align: end;
      overflow-wrap: anywhere;
      // Ionic turns off the selection of text on phones, but users copy values such as ticket numbers.
      user-select: text;
    }
    // Short values are at the right end of the row. The lines of a long value are aligned to the left.
    .value > span {
      display: inline-block;
      text-align: start;
    }
  `,
})
export class OrderRowComponent {
  readonly label = input.required<string>();
}
