import { inject, Pipe, PipeTransform } from '@angular/core';
import { EMPTY, type Observable, catchError } from 'rxjs';
import { InsuranceHttpService } from '@app/shared/resources/insurance-http.service';
import type { InsuranceProduct } from '@app/shared/resources/records';

@Pipe({ name: 'insurance' })
export class InsurancePipe implements PipeTransform {
  private readonly http = inject(InsuranceHttpService);

  transform(code: string): Observable<InsuranceProduct> {
    // Show no name after an error. The HTTP interceptors show a message, except after a business error.
    return this.http.getByCode(code).pipe(catchError(() => EMPTY));
  }
}
