import { inject, signal } from '@angular/core';
import { type Observable, catchError, defer, map, of, switchMap, tap, throwError } from 'rxjs';
import { allRows } from '@app/core/http/all-rows';
import { mayHaveSucceeded } from '@app/core/http/app-error';
import { comparableName } from '@app/shared/format/names/printed-text';
import type { AddEmployeeRequest, PersonName, TravelEmployee } from '../records';
import { chineseNameOf } from '../travellers/chinese-name';
import { EmployeeManageHttpService } from './employee-manage-http.service';

const englishNameOf = ({ surnameEn, givenNameEn }: PersonName): string =>
  comparableName(`${surnameEn ?? ''}/${givenNameEn ?? ''}`);

/**
 * Whether the person has the name in the request. The request has only a Chinese or only an English name, and
 * the missing one isn't compared.
 */
const hasNameOf = (person: PersonName, request: PersonName): boolean =>
  [chineseNameOf, englishNameOf].every(nameOf => [nameOf({}), nameOf(person)].includes(nameOf(request)));

/**
 * Whether `known` is the colleague whom the request would create. Both have the same name, but two colleagues
 * can share a name. So their department and document must be the same, too. If neither has a document, the
 * department is enough.
 */
function isSameColleague(known: TravelEmployee, request: AddEmployeeRequest): boolean {
  const [doc] = request.employeeDocs ?? [];
  return (
    known.departmentId === request.departmentId &&
    (doc
      ? !!known.employeeDocs?.some(({ docType, docNo }) => docType === doc.docType && docNo === doc.docNo)
      : !known.employeeDocs?.length)
  );
}

/**
 * Creates a colleague only once, even if a response is lost and the user retries. Must be created in an
 * injection context.
 */
export class ColleagueCreator {
  private readonly employees = inject(EmployeeManageHttpService);
  private readonly added = signal('');
  /** True after a create response was lost: the gateway may have created the colleague. */
  private isInDoubt = false;
  /** The id of the created colleague, or an empty text before that. */
  readonly id = this.added.asReadonly();

  /**
   * Creates the colleague, unless an earlier call has done so, and emits their id. `send` is the function
   * that sends the request to the gateway.
   */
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
    const loadPage = this.employees.getEmployeeSimpleInfoPageWithBookingPermission;
    return allRows(page => loadPage({ ...page, name })).pipe(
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
