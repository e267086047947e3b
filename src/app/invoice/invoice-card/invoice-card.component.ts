/*
 * Displays an invoice title, or the invoice of an order, as type, name and optional taxpayer
 * number. It is display only: it emits nothing, so a tap on it is up to the parent.
 */
import { Component, booleanAttribute, input } from '@angular/core';
import { InvoiceTypeNamePipe } from '@app/shared/format/pipes/invoice-type-name.pipe';
import type { InvoiceTitle, OrderInvoice } from '../records';

/** Shows the name and taxpayer number to which an invoice is made out, or a hint to choose them. */
@Component({
  selector: 'app-invoice-card',
  imports: [InvoiceTypeNamePipe],
  template: `
    <span class="mvr-grow">
      @if (invoice(); as shown) {
        <span class="kind">{{ shown.type | invoiceTypeName }}</span>
        {{ shown.title }}
        @if (shown.registrationNo; as number) {
          <span class="number">发票税号：{{ number }}</span>
        }
      } @else {
        <span class="none">请选择发票抬头</span>
      }
    </span>
    @if (arrowShow()) {
      <img src="assets/icon/common/right-arrow.png" alt="" />
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: 8px;
      min-width: 0;
      overflow-wrap: anywhere;
    }
    .kind {
      display: inline-block;
      margin-inline-end: 4px;
      padding: 0 4px;
      border: 1px solid currentColor;
      border-radius: 4px;
      color: var(--mvr-primary-text);
      font-size: 11px;
      line-height: 16px;
    }
    .number {
      display: block;
      margin-top: 2px;
      color: var(--mvr-text-2);
      font-size: 12px;
      font-variant-numeric: tabular-nums;
    }
    .none {
      color: var(--mvr-placeholder);
    }
    img {
      flex: none;
      width: 16px;
      height: 16px;
    }
  `,
})
export class InvoiceCardComponent {
  /**
   * Null and undefined both lead to the hint. If there is an invoice without a taxpayer number,
   * only the line of that number is left out.
   */
  readonly invoice = input<InvoiceTitle | OrderInvoice | null>();
  /**
   * Whether to show the arrow at the end. Thanks to the transform, the bare attribute `arrowShow`
   * means true, and the text "false" means false.
   */
  readonly arrowShow = input(true, { transform: booleanAttribute });
}
