import type { InvoiceTitleType } from '@app/core/constants/orders';

/** A buyer that the user has on file for invoices. */
export interface InvoiceTitle {
  /** Given by the gateway; absent or empty until then. */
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

/** The invoice of an order, or of one that is being booked. */
export interface OrderInvoice extends Omit<InvoiceTitle, 'defaulted'> {
  defaulted?: boolean;
  /** Orders and their requests read the kind here. */
  titleType: InvoiceTitleType;
  email: string;
  memo: string;
  /** Absent while the order is being booked. */
  orderId?: string;
  /** One of `InvoiceStatus`, "Cancelled" or "Reverse". */
  status?: string;
  canModify?: boolean;
  /** The issued files, in order. */
  filePaths?: string[];
}

/** Handed to the page that shows it in memory: an address could put any picture under the app's title. */
export interface InvoiceFile {
  filePath: string;
}
