import { Injectable, inject } from '@angular/core';
import { Observable, Subject, filter, map, tap } from 'rxjs';
import { isEmptyAnswer } from '@app/core/http/envelope';
import { takeUntilUserChange, userState } from '@app/core/session/user-state';
import { CustomerInvoiceHttpService } from './customer-invoice-http.service';
import type { InvoiceTitle, InvoiceTitlePage, OrderInvoice } from './records';
import { defaultTitle } from './title-rules';

/** The invoice titles of the user, and what the invoice pages tell the others. */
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

  /** The answer is empty when the title is gone. */
  delete(id: string): Observable<unknown> {
    return this.http.remove(id).pipe(
      this.takeUntilUserChange(),
      tap(answer => {
        if (isEmptyAnswer(answer)) this.titles.next(this.titles.value?.filter(title => title.id !== id));
      }),
    );
  }

  /** The list as loaded last, and every later one. */
  getAllInvoice(): Observable<readonly InvoiceTitle[]> {
    return this.titles.pipe(filter(titles => !!titles));
  }

  getDefaultInvoice(): Observable<InvoiceTitle | undefined> {
    return this.getAllInvoice().pipe(map(defaultTitle));
  }

  /** A title was picked, or added. */
  select(title: InvoiceTitle): void {
    this.selections.next(title);
  }

  watchSelect(): Observable<InvoiceTitle> {
    return this.selections.asObservable();
  }

  /** The invoice of a booking was filled in or, with its `orderId`, that of an order. */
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
