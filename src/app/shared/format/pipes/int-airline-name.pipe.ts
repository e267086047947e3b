/*
 * Returns the Observable of IntAirlineNameService for an airline code, so the template needs the
 * async pipe; a null code also goes to the service.
 */
import { inject, Pipe, PipeTransform } from '@angular/core';
import type { Observable } from 'rxjs';
import { IntAirlineNameService } from '@app/shared/resources/int-airline-name.service';

@Pipe({ name: 'intAirlineName' })
export class IntAirlineNamePipe implements PipeTransform {
  private readonly airlines = inject(IntAirlineNameService);

  transform(code: string | null | undefined): Observable<string> {
    return this.airlines.getInternationalAirlineName(code);
  }
}
