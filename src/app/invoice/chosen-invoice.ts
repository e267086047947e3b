import { Signal, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter } from 'rxjs';
import { RouterService } from '@app/core/navigation/router.service';
import { InvoiceService } from './invoice.service';
import type { OrderInvoice } from './records';

/**
 * The invoice that the user fills in for a booking, before there is an order. `InvoiceService` emits each
 * finished invoice to all open pages, so this class accepts only that of the invoice form that it has opened
 * itself. Must be created in an injection context.
 */
export class ChosenInvoice {
  private readonly router = inject(RouterService);
  private readonly held = signal<OrderInvoice | undefined>(undefined);
  private isOpen = false;
  readonly invoice: Signal<OrderInvoice | undefined> = this.held;

  constructor() {
    inject(InvoiceService)
      .watchChange()
      .pipe(
        filter(invoice => this.isOpen && !invoice.orderId),
        takeUntilDestroyed(),
      )
      .subscribe(invoice => {
        this.isOpen = false;
        this.held.set(invoice);
      });
  }

  set(invoice: OrderInvoice | undefined): void {
    this.held.set(invoice);
  }

  /**
   * Opens the invoice form, from which "back" returns to the current page. The URL of the form is that of the
   * current page plus "/invoice". With `beside`, "invoice" replaces the last part of the current URL instead.
   */
  edit(hideEmail?: boolean, beside = false): void {
    this.isOpen = true;
    void this.router.push('invoice', { queryParams: { invoice: this.held(), hideEmail } }, beside);
  }
}
