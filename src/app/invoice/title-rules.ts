import { AppRegex, InvoiceTitleType } from '@app/core/constants';
import type { InvoiceTitle, OrderInvoice } from './records';

/** The title that an invoice starts with. */
export const defaultTitle = (titles: readonly InvoiceTitle[]): InvoiceTitle | undefined =>
  titles.find(title => title.defaulted) ?? titles.at(0);

/** Whether two records name the same buyer. */
export const isSameTitle = (one: InvoiceTitle, other: InvoiceTitle): boolean =>
  one.type === other.type &&
  one.title.trim() === other.title.trim() &&
  (one.registrationNo ?? '') === (other.registrationNo ?? '');

/** What is wrong with the taxpayer number of a buyer of this kind, in the form of a validator's answer. */
export function registrationNoErrors(
  type: InvoiceTitleType,
  registrationNo: string,
): { required: true } | { pattern: true } | null {
  if (type === InvoiceTitleType.Personal) return null;
  if (!registrationNo) return type === InvoiceTitleType.Corporation ? { required: true } : null;
  return AppRegex.registrationNo.test(registrationNo) ? null : { pattern: true };
}

/** The taxpayer number that an invoice names. People have none: theirs may be left from a title that was a company's. */
export const taxNumberOf = (type?: InvoiceTitleType, registrationNo?: string | null): string =>
  type === InvoiceTitleType.Personal ? '' : (registrationNo ?? '');

/** Words for the refusals of the gateway that are told by their code alone. */
export const refusalText = (code: number, message: string): string =>
  ({ 1: '纳税人识别号重复', 2: '纳税人识别号长度应为15位，18位，20位' })[code] ?? message;

export const invoiceOf = (title: InvoiceTitle | OrderInvoice, email = '', memo = ''): OrderInvoice => ({
  ...title,
  registrationNo: taxNumberOf(title.type, title.registrationNo),
  titleType: title.type,
  email,
  memo,
});

/** The invoice of an order as the invoice form takes it; just the order's id where there is none yet. */
export const invoiceToChange = (
  orderId: string,
  invoice?: Partial<OrderInvoice> | null,
): Partial<OrderInvoice> =>
  invoice
    ? { ...invoice, type: invoice.titleType, email: invoice.email ?? '', memo: invoice.memo ?? '', orderId }
    : { orderId };
