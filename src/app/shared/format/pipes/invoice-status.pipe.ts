/*
 * Builds an image path from the status in lower case: "Open" gives
 * assets/imgs/invoice/status-open.png.
 */
import { Pipe, PipeTransform } from '@angular/core';

@Pipe({ name: 'invoiceStatus' })
export class InvoiceStatusPipe implements PipeTransform {
  transform(status: string | null | undefined): string {
    return `assets/imgs/invoice/status-${(status ?? '').toLowerCase()}.png`;
  }
}
