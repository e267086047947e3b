/*
 * Maps an invoice title type to its Chinese name through a fixed table.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { InvoiceTitleType } from '@app/core/constants';

/**
 * A new InvoiceTitleType needs an entry here, or the pipe has no name for it.
 */
const names: Readonly<Record<string, string>> = {
  [InvoiceTitleType.Corporation]: '企业',
  [InvoiceTitleType.NonEnterpriseEntity]: '非企业性单位',
  [InvoiceTitleType.Personal]: '个人',
};

@Pipe({ name: 'invoiceTypeName' })
export class InvoiceTypeNamePipe implements PipeTransform {
  transform(type: string | null | undefined): string {
    return names[type ?? ''] ?? '';
  }
}
