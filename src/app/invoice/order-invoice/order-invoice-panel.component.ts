/*
 * Lays out the label and text pairs that the parent passes, with a picture for the invoice's
 * status in the top right corner. The parent decides which rows there are and in which order; of
 * `invoice` itself, only the status is read here.
 */
import { Component, input } from '@angular/core';
import { InvoiceStatusPipe } from '@app/shared/format/pipes/invoice-status.pipe';
import type { OrderInvoice } from '../records';

/**
 * Alternative texts for the stamp. A status without an entry gets an empty text.
 */
const statusNames: Record<string, string> = {
  WaitIssue: '待开票',
  Issued: '已开票',
  Cancelled: '已作废',
  Reverse: '已红冲',
};

/**
 * The details of an order's invoice, with the stamp of its status. Buttons that the parent puts between the
 * component's tags appear below the details.
 */
@Component({
  selector: 'app-order-invoice-panel',
  imports: [InvoiceStatusPipe],
  template: `
    <dl>
      @for (row of rows(); track row[0]) {
        <div>
          <dt>{{ row[0] }}</dt>
          <dd>{{ row[1] }}</dd>
        </div>
      }
    </dl>
    @if (invoice().status; as status) {
      <img [src]="status | invoiceStatus" [alt]="names[status] ?? ''" />
    }
    <ng-content />
  `,
  styles: `
    :host {
      position: relative;
      display: block;
      padding: 4px 0;
    }
    dl {
      margin: 0;
      font-size: 14px;
    }
    div {
      display: flex;
      padding: 6px 0;
    }
    dt {
      flex: none;
      width: 72px;
      color: var(--mvr-text-2);
    }
    dd {
      flex: 1;
      min-width: 0;
      margin: 0;
      overflow-wrap: anywhere;
    }
    div:first-child dd {
      padding-right: 64px;
    }
    img {
      position: absolute;
      top: 0;
      right: 0;
      width: 56px;
      height: 56px;
    }
  `,
})
export class OrderInvoicePanelComponent {
  readonly invoice = input.required<OrderInvoice>();
  /**
   * Labels must be unique, because the list is tracked by them. An undefined text leaves its cell
   * empty, but the label stays.
   */
  readonly rows = input.required<readonly (readonly [label: string, text: string | undefined])[]>();
  /**
   * A template can reach only members of its component, not constants of the module.
   */
  protected readonly names = statusNames;
}
