import { inject, Pipe, PipeTransform } from '@angular/core';
import type { Observable } from 'rxjs';
import { InsuranceHttpService } from '@app/shared/resources/insurance-http.service';
import type { InsuranceProduct } from '@app/shared/resources/records';

@Pipe({ name: 'insurance' })
export class InsurancePipe implements PipeTransform {
  private readonly http = inject(InsuranceHttpService);

  transform(code: string): Observable<InsuranceProduct> {
    return this.http.getByCode(code);
  }
}
