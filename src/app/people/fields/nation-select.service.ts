import { Injectable } from '@angular/core';
import { Observable, Subject } from 'rxjs';
import type { DictItem } from '@app/shared/resources/records';

export type Country = Pick<DictItem, 'code' | 'nameCn'>;

/** Returns the selected country to the page that opened the country list. */
@Injectable({ providedIn: 'root' })
export class NationSelectService {
  private readonly selected = new Subject<Country>();

  select(country: Country): void {
    this.selected.next(country);
  }

  watchSelect(): Observable<Country> {
    return this.selected.asObservable();
  }
}
