import { Injectable, inject } from '@angular/core';
import { type Observable, Subject, of, take } from 'rxjs';
import { AuthService } from '@app/core/session/auth.service';
import { onUserChange } from '@app/core/session/user-state';
import { EmployeeManageHttpService } from '@app/people/colleagues/employee-manage-http.service';
import type { TravelEmployee } from '@app/people/records';
import type { PolicyImplementMixed } from '@app/policy/policy-implement';

/** Between the rooms of a business trip and the pages on which their guests are chosen and edited. */
@Injectable({ providedIn: 'root' })
export class IntHotelEmployeeService {
  private readonly auth = inject(AuthService);
  private readonly employees = inject(EmployeeManageHttpService);

  // Written by the rooms right before they open a page, which reads it once.
  policyStatus: Partial<PolicyImplementMixed> = {};
  /** Who has a place already. */
  addedIds: readonly string[] = [];
  /** The guest to edit. */
  employee?: TravelEmployee;
  checkInDate?: string;
  /** Takes the answer to what was asked last. A page keeps it: somebody else may ask before it answers. */
  employee$ = new Subject<Observable<TravelEmployee>>();

  constructor() {
    onUserChange(() => {
      this.policyStatus = {};
      this.addedIds = [];
      this.employee = this.checkInDate = undefined;
      this.employee$ = new Subject();
    });
  }

  /**
   * Asks for a guest: what the page that opens next answers comes out here and nowhere else. The page is gone by the
   * time that a record has loaded, so whoever asked waits for it.
   */
  getEmployee(): Observable<Observable<TravelEmployee>> {
    this.employee$ = new Subject();
    return this.employee$.asObservable();
  }

  addSelf(): void {
    const answer$ = this.employee$;
    this.auth.loginUserInfo.pipe(take(1)).subscribe(({ id }) => this.selectEmployee(id, answer$));
  }

  selectEmployee(id: string, answer$ = this.employee$): void {
    answer$.next(this.employees.getEmployeeForTravelInfo(id));
  }

  updateSelectedEmployee(employee: TravelEmployee, answer$ = this.employee$): void {
    answer$.next(of(employee));
  }
}
