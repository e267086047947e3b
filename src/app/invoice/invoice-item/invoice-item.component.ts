/*
 * Draws one invoice title as a row and reports a tap on its edit button to the parent. The row
 * keeps no state of its own: its inputs decide what is visible, and the whole content, edit button
 * included, is absent while `invoice` is null or undefined. The tax number line appears if the
 * type isn't 'Personal' or if `isForInvoice` is true.
 */
import { Component, booleanAttribute, input, output } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { InvoiceTypeNamePipe } from '@app/shared/format/pipes/invoice-type-name.pipe';
import type { InvoiceTitle } from '../records';

/** An invoice title in a list. The parent handles taps on it. */
@Component({
  selector: 'app-invoice-item',
  imports: [InvoiceTypeNamePipe, ThrottleClickDirective],
  template: `
    @if (invoice(); as shown) {
      <div class="body">
        <div class="title">
          {{ shown.title }}
          @if (shown.defaulted) {
            <span class="mvr-tag">默认</span>
          }
        </div>
        @if (shown.type !== 'Personal' || isForInvoice()) {
          <div class="line">税号 {{ shown.registrationNo }}</div>
        }
        <div class="line">{{ shown.type | invoiceTypeName }}</div>
      </div>
      @if (canEdit()) {
        <button
          type="button"
          class="mvr-edit"
          [attr.aria-label]="'编辑' + shown.title"
          (throttleClick)="edit.emit(shown)"
        ></button>
      }
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      padding-left: 16px;
    }
    .body {
      flex: 1;
      min-width: 0;
      padding: 12px 16px 12px 0;
      overflow-wrap: anywhere;
    }
    .title {
      font-size: 16px;
      font-weight: 500;
      line-height: 1.4;

      // Lets the tag stand alone on the last line. Otherwise, the end of the name would move down beside it.
      &:has(.mvr-tag) {
        text-wrap: wrap;
      }
    }
    .mvr-tag {
      margin-left: 4px;
      vertical-align: 2px;
    }
    .line {
      margin-top: 4px;
      color: var(--mvr-text-2);
      font-size: 13px;
      font-variant-numeric: tabular-nums;
    }
  `,
})
export class InvoiceItemComponent {
  readonly invoice = input<InvoiceTitle | null>();
  /**
   * A list that must not offer editing has to pass false, because the button is shown by default.
   * The plain attribute text 'false' works too, since `booleanAttribute` converts it.
   */
  readonly canEdit = input(true, { transform: booleanAttribute });
  /**
   * True where the user chooses the title of an invoice. The row then shows the tax number of a person, too:
   * the invoice will contain it.
   */
  readonly isForInvoice = input(false, { transform: booleanAttribute });
  /**
   * Emits the object from the `invoice` input itself, not a copy, so a parent that changes it also
   * changes the data of this row. The value is never null, because the button exists only while
   * there is an invoice.
   */
  readonly edit = output<InvoiceTitle>();
}
