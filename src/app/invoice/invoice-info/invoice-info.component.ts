/*
 * Shows whether a booking gets an invoice, and which one. `isOnBusiness` sets the start position
 * of the switch `needInvoice`, and `invoiceInfo` combines the switch with the invoice held in
 * `ChosenInvoice`, so the template and the parent read the same value. Taps on the section go to
 * `editInvoice`, which starts editing through that same `ChosenInvoice`.
 */
import { Component, booleanAttribute, computed, input, linkedSignal } from '@angular/core';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { InvoiceTypeNamePipe } from '@app/shared/format/pipes/invoice-type-name.pipe';
import { CommonInputRowComponent } from '@app/shared/ui/common-input-row/common-input-row.component';
import { ChosenInvoice } from '../chosen-invoice';

/**
 * The invoice section of a booking form. The form reads `invoiceInfo` from this component when it places the
 * order.
 */
@Component({
  selector: 'app-invoice-info',
  imports: [CommonInputRowComponent, InvoiceTypeNamePipe, IonToggle, ThrottleClickDirective],
  template: `
    <div class="line">
      <button type="button" class="mvr-plain-button mvr-grow" (throttleClick)="editInvoice()">
        <span class="label">发票信息</span>
        @if (!invoiceInfo()) {
          <span class="none">{{ needInvoice() ? '填写开票信息' : '不开发票' }}</span>
        }
      </button>
      <ion-toggle
        aria-label="需要发票"
        [checked]="needInvoice()"
        (ionChange)="needInvoice.set($event.detail.checked)"
      />
    </div>
    @if (invoiceInfo(); as invoice) {
      <app-common-input-row title="发票抬头" isOther hasArrow (throttleClick)="editInvoice()">
        <div class="middle chosen">
          <span class="mvr-tag">{{ invoice.type | invoiceTypeName }}</span>
          {{ invoice.title }}
          <div class="number">发票税号：{{ invoice.registrationNo }}</div>
        </div>
      </app-common-input-row>
      @if (invoice.email) {
        <app-common-input-row readonly title="收件邮箱" [value]="invoice.email" />
      }
      @if (invoice.memo) {
        <app-common-input-row readonly title="发票备注" [value]="invoice.memo" />
      }
    }
  `,
  styleUrl: './invoice-block.scss',
})
export class InvoiceInfoComponent {
  /**
   * `booleanAttribute` turns null, undefined and the text 'false' into false. The default true
   * therefore applies only if the parent leaves the input unbound, not if it binds undefined.
   */
  readonly isOnBusiness = input(true, { transform: booleanAttribute });

  private readonly chosen = new ChosenInvoice();
  /**
   * Whether the user wants an invoice. Private trips start without one. The user's choice stays until the
   * travel type changes.
   */
  readonly needInvoice = linkedSignal(() => this.isOnBusiness());
  /**
   * Switching off hides the invoice but doesn't discard it. With an invoice held, off gives
   * undefined, and on again gives the same invoice.
   */
  readonly invoiceInfo = computed(() => (this.needInvoice() ? this.chosen.invoice() : undefined));

  /**
   * Drops the held invoice without moving the switch. `invoiceInfo` is then undefined although
   * `needInvoice` may still be true, so undefined alone doesn't mean that the user wants no
   * invoice.
   */
  clearInvoice(): void {
    this.chosen.set(undefined);
  }

  /**
   * The first row stays tappable while the switch is off, so the check here is what keeps such a
   * tap from starting an edit.
   */
  protected editInvoice(): void {
    if (this.needInvoice()) this.chosen.edit();
  }
}
