import { inject, signal } from '@angular/core';
import { type Observable, defer, of, switchMap, tap } from 'rxjs';
import type { TravelEmployee } from '../records';
import { EmployeeManageHttpService } from './employee-manage-http.service';

/** Puts a colleague on record once, however often the record then fails to load. Create it where `inject` works. */
export class NewColleague {
  private readonly employees = inject(EmployeeManageHttpService);
  private readonly added = signal('');
  /** Set once the gateway knows the colleague; from then on only the record is loaded. */
  readonly id = this.added.asReadonly();

  /** `add$` yields the id. */
  save(add$: Observable<string>): Observable<TravelEmployee> {
    return defer(() => (this.added() ? of(this.added()) : add$.pipe(tap(id => this.added.set(id))))).pipe(
      switchMap(id => this.employees.getEmployeeForTravelInfo(id)),
    );
  }
}
