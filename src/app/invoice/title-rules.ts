import { AppRegex, InvoiceTitleType } from '@app/core/constants';
import type { InvoiceTitle, OrderInvoice } from './records';

/** Returns the invoice title that a new invoice preselects: the user's default, or else the first. */
export const defaultTitle = (titles: readonly InvoiceTitle[]): InvoiceTitle | undefined =>
  titles.find(title => title.defaulted) ?? titles.at(0);

/** Whether two records name the same buyer. */
export const isSameTitle = (one: InvoiceTitle, other: InvoiceTitle): boolean =>
  one.type === other.type &&
  one.title.trim() === other.title.trim() &&
  (one.registrationNo ?? '') === (other.registrationNo ?? '');

/** Validates the taxpayer number for this type of buyer. */
export function registrationNoErrors(
  type: InvoiceTitleType,
  registrationNo: string,
): { required: true } | { pattern: true } | null {
  if (type === InvoiceTitleType.Personal) return null;
  if (!registrationNo) return type === InvoiceTitleType.Corporation ? { required: true } : null;
  return AppRegex.registrationNo.test(registrationNo) ? null : { pattern: true };
}

/**
 * Returns the text for an error of the gateway: our own for codes that come without a useful message,
 * otherwise `message`.
 */
export const refusalText = (code: number, message: string): string =>
  ({ 1: '纳税人识别号重复', 2: '纳税人识别号长度应为15位，18位，20位' })[code] ?? message;

export const invoiceOf = (title: InvoiceTitle | OrderInvoice, email = '', memo = ''): OrderInvoice => ({
  ...title,
  registrationNo: title.registrationNo ?? '',
  titleType: title.type,
  email,
  memo,
});

/**
 * Returns the values with which the invoice form of an order opens: those of the order's invoice, or only the
 * order's id if there is no invoice yet.
 */
export const invoiceToChange = (
  orderId: string,
  invoice?: Partial<OrderInvoice> | null,
): Partial<OrderInvoice> =>
  invoice
    ? { ...invoice, type: invoice.titleType, email: invoice.email ?? '', memo: invoice.memo ?? '', orderId }
    : { orderId };
