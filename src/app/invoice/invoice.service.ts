import { Injectable, inject } from '@angular/core';
import { Observable, Subject, filter, map, tap } from 'rxjs';
import { isEmptyAnswer } from '@app/core/http/envelope';
import { takeUntilUserChange, userState } from '@app/core/session/user-state';
import { CustomerInvoiceHttpService } from './customer-invoice-http.service';
import type { InvoiceTitle, InvoiceTitlePage, OrderInvoice } from './records';
import { defaultTitle } from './title-rules';

/**
 * Holds the user's invoice titles. For the open forms, it also emits the title that the user has chosen and
 * the invoice that the user has filled in.
 */
@Injectable({ providedIn: 'root' })
export class InvoiceService {
  private readonly http = inject(CustomerInvoiceHttpService);
  private readonly titles = userState<readonly InvoiceTitle[] | undefined>(undefined, 'account');
  private readonly takeUntilUserChange = takeUntilUserChange('account');
  private readonly selections = new Subject<InvoiceTitle>();
  private readonly invoices = new Subject<OrderInvoice>();
  private readonly updates = new Subject<InvoiceTitle>();

  readonly search = this.http.search;

  getAll(): Observable<InvoiceTitlePage | null> {
    return this.search({ pageNumber: 1, pageSize: 1000 }).pipe(
      this.takeUntilUserChange(),
      tap(page => this.titles.next(page?.content ?? [])),
    );
  }

  /** Deletes an invoice title. The response is empty if that succeeded. */
  delete(id: string): Observable<unknown> {
    return this.http.remove(id).pipe(
      this.takeUntilUserChange(),
      tap(answer => {
        if (isEmptyAnswer(answer)) this.titles.next(this.titles.value?.filter(title => title.id !== id));
      }),
    );
  }

  /** Emits the last loaded list of invoice titles, and all later ones. */
  getAllInvoice(): Observable<readonly InvoiceTitle[]> {
    return this.titles.pipe(filter(titles => !!titles));
  }

  getDefaultInvoice(): Observable<InvoiceTitle | undefined> {
    return this.getAllInvoice().pipe(map(defaultTitle));
  }

  /** Called when the user has chosen or added an invoice title. */
  select(title: InvoiceTitle): void {
    this.selections.next(title);
  }

  watchSelect(): Observable<InvoiceTitle> {
    return this.selections.asObservable();
  }

  /** Called when the user has filled in an invoice. During a booking, `invoice.orderId` is undefined. */
  change(invoice: OrderInvoice): void {
    this.invoices.next(invoice);
  }

  watchChange(): Observable<OrderInvoice> {
    return this.invoices.asObservable();
  }

  updateInvoice(title: InvoiceTitle): void {
    this.updates.next(title);
  }

  watchUpdate(): Observable<InvoiceTitle> {
    return this.updates.asObservable();
  }
}
