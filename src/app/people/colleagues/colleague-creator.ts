import { inject, signal } from '@angular/core';
import { type Observable, catchError, defer, map, of, switchMap, tap, throwError } from 'rxjs';
import { allRows } from '@app/core/http/all-rows';
import { mayHaveSucceeded } from '@app/core/http/app-error';
import type { AddEmployeeRequest, PersonName, TravelEmployee } from '../records';
import { chineseNameOf } from '../travellers/chinese-name';
import { EmployeeManageHttpService } from './employee-manage-http.service';

const englishNameOf = (person: PersonName): string =>
  [person.surnameEn, person.givenNameEn].map(part => part?.trim().toUpperCase() ?? '').join('/');

/** The request has the name in one language at least; the record may have both. */
const hasNameOf = (person: PersonName, request: PersonName): boolean =>
  [chineseNameOf, englishNameOf].every(nameOf => [nameOf({}), nameOf(person)].includes(nameOf(request)));

/** A namesake has another department or document. */
function isSameColleague(known: TravelEmployee, request: AddEmployeeRequest): boolean {
  const [doc] = request.employeeDocs ?? [];
  return (
    known.departmentId === request.departmentId &&
    (doc
      ? !!known.employeeDocs?.some(({ docType, docNo }) => docType === doc.docType && docNo === doc.docNo)
      : !known.employeeDocs?.length)
  );
}

/** Puts a colleague on record once, however often an answer is lost. Needs `inject`. */
export class ColleagueCreator {
  private readonly employees = inject(EmployeeManageHttpService);
  private readonly added = signal('');
  /** The answer to an earlier request was lost: the colleague may be on record all the same. */
  private isInDoubt = false;
  /** Set once the gateway knows the colleague. */
  readonly id = this.added.asReadonly();

  /** Yields the id. `send` is for pages that need another check of the gateway. */
  add(
    request: AddEmployeeRequest,
    send: (request: AddEmployeeRequest) => Observable<string> = this.employees.addEmployeeWithoutCheck,
  ): Observable<string> {
    return defer(() => {
      if (this.added()) return of(this.added());
      const known$ = this.isInDoubt ? this.find(request) : of(undefined);
      return known$.pipe(
        switchMap(id => (id ? of(id) : send(request))),
        tap(id => this.added.set(id)),
        catchError((error: unknown) => {
          this.isInDoubt ||= mayHaveSucceeded(error);
          return throwError(() => error);
        }),
      );
    });
  }

  private find(request: AddEmployeeRequest): Observable<string | undefined> {
    const name = chineseNameOf(request) || request.surnameEn?.trim();
    const ask = this.employees.getEmployeeSimpleInfoPageWithBookingPermission;
    return allRows(page => ask({ ...page, name })).pipe(
      map(rows => rows.filter(row => hasNameOf(row, request))),
      switchMap(rows =>
        rows.length
          ? this.employees.getEmployeeListForTravelInfo(rows.map(({ employeeId }) => employeeId))
          : of([]),
      ),
      map(known => known.find(colleague => isSameColleague(colleague, request))?.id),
    );
  }
}
