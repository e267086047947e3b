import { Component, input, model } from '@angular/core';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';

/**
 * The footer of a page with a price. It shows the total and a button for the fee details. The page puts its
 * own button, such as "pay", inside this element.
 */
@Component({
  selector: 'app-fee-foot',
  imports: [YuanPipe],
  template: `
    <strong class="mvr-price" aria-live="polite">
      @if (label()) {
        <small>{{ label() }}</small>
      }
      <!-- The browser's translation would replace this text, and Angular couldn't change it any more. -->
      <span translate="no">{{ total() === undefined ? noTotal() : (total() | yuan) }}</span>
    </strong>
    @if (hasDetails()) {
      <button
        type="button"
        class="mvr-plain-button mvr-fold"
        [attr.aria-expanded]="isOpen()"
        (click)="isOpen.set(!isOpen())"
      >
        明细
      </button>
    }
    <ng-content />
  `,
  styles: `
    :host {
      container-type: inline-size;
      gap: 4px;
      align-items: center;
      padding-inline-start: 16px;
    }
    strong {
      font-size: 22px;
    }
    small {
      display: block;
      color: var(--mvr-text-2);
      font-size: 12px;
      font-weight: 400;
    }
    button {
      padding: 0 8px;
    }
    // The fee details open above the footer. The arrow points up while they are closed and down while they
    // are open.
    button::after {
      transform: rotate(225deg);
    }
    [aria-expanded='true']::after {
      transform: translateY(-3px) rotate(45deg);
    }
    // With a large text size on a narrow phone, the total and the details button need to shrink, so that the
    // page's button fits.
    @container (max-width: 34ch) {
      strong {
        font-size: 18px;
      }
      button {
        padding: 0 4px;
      }
    }
  `,
  host: { class: 'mvr-foot' },
})
export class FeeFootComponent {
  readonly label = input('');
  readonly total = input<number>();
  /** The text shown until the total is known. */
  readonly noTotal = input('￥---');
  readonly hasDetails = input(true);
  readonly isOpen = model(false);
}
