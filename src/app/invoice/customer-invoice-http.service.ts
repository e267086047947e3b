/*
 * Defines the gateway calls that create, change, delete, search and set as default the user's
 * invoice titles. Each field is a function made from a path, so the class keeps no state.
 */
import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { InvoiceTitle, InvoiceTitlePage } from './records';

const path = '/front/v1/customer/invoice/';

@Injectable({ providedIn: 'root' })
export class CustomerInvoiceHttpService {
  readonly create = endpoint<unknown, InvoiceTitle>(path + 'create');
  readonly update = endpoint<unknown, InvoiceTitle>(path + 'update');
  /** Deletes an invoice title. Returns an empty text if that succeeded. */
  readonly remove = endpointWith(path + 'delete?invoiceId=');
  readonly setDefaulted = endpointWith(path + 'setDefaulted?invoiceId=');
  /**
   * The answer can be null, so callers must handle a missing page.
   */
  readonly search = endpoint<InvoiceTitlePage | null, { pageNumber: number; pageSize: number }>(
    path + 'search',
  );
}
