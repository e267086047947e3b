/*
 * Derives what it shows from the single input `invoice`: the labelled rows, and the list of files,
 * which stays empty unless the invoice is issued. The panel exists only while the section is
 * unfolded, and gets one numbered button per file. A tap on such a button hands the file's path to
 * the preview page through the router.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FoldingSectionComponent } from '@app/shared/ui/order-blocks/folding-section.component';
import { type InvoiceFile, InvoiceStatus, type OrderInvoice } from '../records';
import { OrderInvoicePanelComponent } from './order-invoice-panel.component';

/**
 * The invoice of an order and its issued files, read-only. Shows nothing for an invoice without a title and
 * files: the gateway may send such a record for an order without an invoice.
 */
@Component({
  selector: 'app-order-invoice-detail',
  imports: [FoldingSectionComponent, IonButton, OrderInvoicePanelComponent, ThrottleClickDirective],
  template: `
    @if (invoice()?.title || files().length) {
      <app-folding-section title="发票信息" [(isOpen)]="isExpanded">
        @if (isExpanded() && invoice(); as shown) {
          <app-order-invoice-panel [invoice]="shown" [rows]="rows()">
            @for (file of files(); track $index) {
              <ion-button fill="outline" size="small" (throttleClick)="view(file)">
                查看电子发票 {{ $index + 1 }}
              </ion-button>
            }
          </app-order-invoice-panel>
        }
      </app-folding-section>
    }
  `,
  styleUrl: './order-invoice.scss',
})
export class OrderInvoiceDetailComponent {
  readonly invoice = input<OrderInvoice | null>();

  private readonly router = inject(RouterService);
  /**
   * Starts folded, so at first only the heading is visible.
   */
  protected readonly isExpanded = signal(false);
  /**
   * The first three rows appear even if their value is missing, whereas the remark needs a
   * non-empty `memo`. The fallback to an empty object keeps the destructuring from throwing while
   * there is no invoice.
   */
  protected readonly rows = computed(() => {
    const { title, registrationNo, email, memo } = this.invoice() ?? {};
    const remark = memo ? [['发票备注', memo] as const] : [];
    return [
      ['发票抬头', title] as const,
      ['税号', registrationNo] as const,
      ['收件邮箱', email] as const,
      ...remark,
    ];
  });
  /**
   * The status decides, not the paths: an invoice with the status "WaitIssue" and the path "a.pdf"
   * gives an empty list. With the status "Issued" the same path gives one button, and the section
   * then appears even without a title.
   */
  protected readonly files = computed(() => {
    const invoice = this.invoice();
    return invoice?.status === InvoiceStatus.Issued ? (invoice.filePaths ?? []) : [];
  });

  protected view(filePath: string): void {
    const file: InvoiceFile = { filePath };
    void this.router.push('invoice/preview', { queryParams: { file } });
  }
}
