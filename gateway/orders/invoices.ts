import type { OrderInvoice } from '../../src/app/invoice/records.ts';
import { Refusal, requireFields } from '../area.ts';
import type { Call } from '../area.ts';
import { pictureUrl } from '../hotel/pictures.ts';
import type { Order } from './orders.ts';
import { isGivenUp } from './stages.ts';

/** An order with its latest invoice request, and the time at which the invoice will be issued. */
type InvoicedOrder = Order<{ invoice?: OrderInvoice; invoiceDue?: number }>;

const invoiceTime = 20_000;

/** The invoice that the user has requested in the booking form, as the order stores it. */
export const bookedInvoice = (invoice?: OrderInvoice): OrderInvoice | undefined =>
  invoice && { ...invoice, titleType: invoice.type, status: 'WaitIssue' };

export function invoiceOf(call: Call<object>, order: InvoicedOrder): OrderInvoice | undefined {
  const { stage, product } = order;
  const { invoice, invoiceDue = 0 } = product;
  if (!invoice) return undefined;
  const isIssued = stage === 'Issued' && invoiceDue <= Date.now();
  return {
    ...invoice,
    status: isIssued ? 'Issued' : 'WaitIssue',
    canModify: !isIssued && !isGivenUp(order),
    filePaths: isIssued ? [pictureUrl(call.origin, 'Invoice', order.id)] : [],
  };
}

export function modifyInvoice(call: Call<Partial<OrderInvoice>>, order: InvoicedOrder): void {
  requireFields(call.body, 'orderId', 'title', 'titleType', 'email');
  if (order.payMode !== 'Personally') throw new Refusal(98, '公司月结订单由公司统一开票');
  if (isGivenUp(order)) throw new Refusal(98, '订单已取消或退订，不能开票');
  const held = invoiceOf(call, order);
  if (held && !held.canModify) throw new Refusal(98, '发票已开具，不能修改');
  order.product.invoice = call.body as OrderInvoice;
  order.product.invoiceDue = Date.now() + invoiceTime;
}
