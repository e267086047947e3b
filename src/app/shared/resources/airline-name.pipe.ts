import { Pipe, inject } from '@angular/core';
import type { PipeTransform } from '@angular/core';
import { Observable, map } from 'rxjs';
import { AirlineResourceService } from './airline-resource.service';

/** Shows the Chinese name of a domestic airline, or its code if the airline is unknown. */
@Pipe({ name: 'airlineName' })
export class AirlineNamePipe implements PipeTransform {
  private readonly airlineResourceService = inject(AirlineResourceService);

  transform(code: string): Observable<string> {
    return this.airlineResourceService
      .getAirlineNameByCode(code)
      .pipe(map(airline => airline?.nameCn ?? code));
  }
}
