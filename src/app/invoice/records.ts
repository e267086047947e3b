import type { InvoiceTitleType } from '@app/core/constants/orders';

/** A buyer whom the user has saved for invoices. */
export interface InvoiceTitle {
  /** Set by the gateway. Absent or empty until the invoice title has been saved. */
  id?: string | null;
  type: InvoiceTitleType;
  /** The buyer's name as printed on the invoice. */
  title: string;
  /** The buyer's taxpayer number; empty when not given. */
  registrationNo: string;
  defaulted: boolean;
}

export interface InvoiceTitlePage {
  content?: InvoiceTitle[];
  totalPage?: number;
}

export const InvoiceStatus = {
  WaitIssue: 'WaitIssue',
  Issued: 'Issued',
} as const;

/** The invoice of an order or of a booking. */
export interface OrderInvoice extends Omit<InvoiceTitle, 'defaulted'> {
  defaulted?: boolean;
  /** The value of `type`, under the name that orders and the requests that create them use. */
  titleType: InvoiceTitleType;
  email: string;
  memo: string;
  /** The order of the invoice. Absent while the user is still booking. */
  orderId?: string;
  /** "WaitIssue", "Issued", "Cancelled" or "Reverse". */
  status?: string;
  canModify?: boolean;
  /** URLs of the invoice's files, once it has been issued. */
  filePaths?: string[];
}

/**
 * The file that the invoice page shows. Passed in memory: with a URL parameter, a link could show any picture
 * as an invoice of this app.
 */
export interface InvoiceFile {
  filePath: string;
}
