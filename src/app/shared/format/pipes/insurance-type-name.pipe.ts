/*
 * Turns an insurance product code into the name of its type: it fetches the product, then looks up
 * the product's type in the dictionary.
 */
import { inject, Pipe, PipeTransform } from '@angular/core';
import { catchError, map, Observable, of, switchMap } from 'rxjs';
import { DictionaryService } from '@app/shared/resources/dictionary.service';
import { InsuranceHttpService } from '@app/shared/resources/insurance-http.service';

@Pipe({ name: 'insuranceTypeName' })
export class InsuranceTypeNamePipe implements PipeTransform {
  private readonly http = inject(InsuranceHttpService);
  private readonly dictionary = inject(DictionaryService);

  transform(code?: string): Observable<string> {
    if (!code) return of('');
    // The code itself is shown if the dictionary has no name or a lookup fails. catchError comes
    // last so that it covers both lookups.
    return this.http.getByCode(code).pipe(
      switchMap(product => this.dictionary.getDictValueAsync('InsuranceType', product?.type ?? '')),
      map(item => item?.nameCn ?? code),
      catchError(() => of(code)),
    );
  }
}
