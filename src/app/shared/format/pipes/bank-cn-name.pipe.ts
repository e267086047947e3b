/*
 * Looks up a bank's name. The result is an Observable, so templates need the async pipe after this
 * one.
 */
import { inject, Pipe, PipeTransform } from '@angular/core';
import type { Observable } from 'rxjs';
import { BankResourceService } from '@app/shared/resources/bank-resource.service';

@Pipe({ name: 'bankCnName' })
export class BankCnNamePipe implements PipeTransform {
  private readonly banks = inject(BankResourceService);

  transform(bin: string | number): Observable<string> {
    return this.banks.getBankCnName(String(bin ?? ''));
  }
}
