import { Component, booleanAttribute, computed, input, linkedSignal } from '@angular/core';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { InvoiceTypeNamePipe } from '@app/shared/format/pipes/invoice-type-name.pipe';
import { ChosenInvoice } from '../chosen-invoice';

/** The invoice block of a booking form; the page reads `invoiceInfo` when it places the order. */
@Component({
  selector: 'app-invoice-info',
  imports: [InvoiceTypeNamePipe, IonToggle, ThrottleClickDirective],
  template: `
    <div class="line">
      <button type="button" class="line mvr-tap mvr-grow" (throttleClick)="editInvoice()">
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
      <button type="button" class="line row mvr-tap" (throttleClick)="editInvoice()">
        <span class="label">发票抬头</span>
        <span class="mvr-grow">
          <span class="mvr-tag">{{ invoice.type | invoiceTypeName }}</span>
          {{ invoice.title }}
          <span class="number">发票税号：{{ invoice.registrationNo }}</span>
        </span>
        <img src="assets/icon/common/right-arrow.svg" alt="" />
      </button>
      @if (invoice.email) {
        <div class="line row">
          <span class="label">收件邮箱</span><span class="mvr-grow">{{ invoice.email }}</span>
        </div>
      }
      @if (invoice.memo) {
        <div class="line row">
          <span class="label">发票备注</span><span class="mvr-grow">{{ invoice.memo }}</span>
        </div>
      }
    }
  `,
  styleUrl: './invoice-block.scss',
})
export class InvoiceInfoComponent {
  readonly isOnBusiness = input(true, { transform: booleanAttribute });

  private readonly chosen = new ChosenInvoice();
  /** Private trips start without; the user's own choice holds until the kind of trip changes. */
  readonly needInvoice = linkedSignal(() => this.isOnBusiness());
  readonly invoiceInfo = computed(() => (this.needInvoice() ? this.chosen.invoice() : undefined));

  clearInvoice(): void {
    this.chosen.set(undefined);
  }

  protected editInvoice(): void {
    if (this.needInvoice()) this.chosen.edit();
  }
}
