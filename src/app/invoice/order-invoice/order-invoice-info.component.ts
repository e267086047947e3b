import { Component, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { isOrderInPhase } from '@app/core/constants/order-states';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FoldingSectionComponent } from '@app/shared/ui/order-blocks/folding-section.component';
import { type InvoiceFile, InvoiceStatus, type OrderInvoice } from '../records';
import { invoiceToChange } from '../title-rules';
import { OrderInvoicePanelComponent } from './order-invoice-panel.component';

/** The fields of an order that the section "发票信息" of its detail page needs. */
export interface InvoicedOrder {
  id: string;
  status: string;
  /** Whether the user requested an invoice with the booking. */
  needInvoice?: boolean | null;
  invoice?: OrderInvoice | null;
}

/**
 * The invoice of an order, with buttons to request, change and view it. After a change, `InvoiceService`
 * informs the order page.
 */
@Component({
  selector: 'app-order-invoice-info',
  imports: [FoldingSectionComponent, IonButton, OrderInvoicePanelComponent, ThrottleClickDirective],
  template: `
    <app-folding-section title="发票信息" [(isOpen)]="isExpanded">
      <div class="status">
        <span class="mvr-grow">开票状态：未开发票</span>
        @if (canCreate()) {
          <button type="button" class="action mvr-plain-button" (throttleClick)="create()">立即开票</button>
        }
        @if (orderDetail().invoice?.canModify) {
          <button type="button" class="action mvr-plain-button" (throttleClick)="modify()">
            修改开票信息
          </button>
        }
      </div>
      @if (shown(); as invoice) {
        <app-order-invoice-panel [invoice]="invoice" [rows]="rows()">
          <ion-button fill="outline" size="small" [disabled]="!file()" (throttleClick)="view()">
            查看电子发票
          </ion-button>
        </app-order-invoice-panel>
      }
    </app-folding-section>
  `,
  styleUrl: './order-invoice.scss',
})
export class OrderInvoiceInfoComponent {
  readonly orderDetail = input.required<InvoicedOrder>();
  /**
   * Whether the user can request an invoice for the order. If the order page doesn't set this, the status of
   * the order decides.
   */
  readonly canApply = input<boolean>();
  /** An invoice that the user has filled in, but whose request failed. The form opens with it. */
  readonly failedInvoice = input<OrderInvoice>();

  private readonly router = inject(RouterService);
  protected readonly isExpanded = signal(true);
  /** The order's invoice. If there is none, the gateway may send a record without an invoice title. */
  private readonly invoice = computed(() => {
    const { invoice } = this.orderDetail();
    return invoice?.title ? invoice : undefined;
  });
  protected readonly canCreate = computed(() => {
    const { status, needInvoice } = this.orderDetail();
    const isOpen = status !== '' && !isOrderInPhase('IntHotel', status, 'afterSales', 'over');
    return (this.canApply() ?? isOpen) && !needInvoice && !this.invoice();
  });
  protected readonly shown = computed(() => (this.isExpanded() ? this.invoice() : undefined));
  protected readonly rows = computed(() => {
    const { title, registrationNo, email, memo } = this.shown() ?? {};
    const number = registrationNo ? [['税号', registrationNo] as const] : [];
    return [
      ['发票抬头', title] as const,
      ...number,
      ['收件邮箱', email] as const,
      ['发票备注', memo] as const,
    ];
  });
  /** The first file of the invoice. Undefined until the invoice has been issued, and if it has no files. */
  protected readonly file = computed(() => {
    const invoice = this.shown();
    return invoice?.status === InvoiceStatus.Issued ? invoice.filePaths?.at(0) : undefined;
  });

  protected create(): void {
    this.open();
  }

  protected modify(): void {
    const { invoice } = this.orderDetail();
    if (invoice?.status === InvoiceStatus.WaitIssue) this.open(invoice);
  }

  protected view(): void {
    const file: InvoiceFile = { filePath: this.file() ?? '' };
    void this.router.push('invoice/preview', { queryParams: { file } });
  }

  private open(current?: OrderInvoice): void {
    const invoice = invoiceToChange(this.orderDetail().id, this.failedInvoice() ?? current);
    void this.router.push('invoice', { queryParams: { invoice } });
  }
}
