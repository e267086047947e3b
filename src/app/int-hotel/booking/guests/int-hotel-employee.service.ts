import { Injectable, inject } from '@angular/core';
import { type Observable, Subject, of, take } from 'rxjs';
import { AuthService } from '@app/core/session/auth.service';
import { onUserChange } from '@app/core/session/user-state';
import { EmployeeManageHttpService } from '@app/people/colleagues/employee-manage-http.service';
import type { TravelEmployee } from '@app/people/records';
import type { PolicyImplementMixed } from '@app/policy/policy-implement';

/** Passes data between the guest list of a business trip and the pages that choose and edit guests. */
@Injectable({ providedIn: 'root' })
export class IntHotelEmployeeService {
  private readonly auth = inject(AuthService);
  private readonly employees = inject(EmployeeManageHttpService);

  // The following fields are for the page on which the user chooses or edits a guest. The guest list sets
  // them right before it opens that page.
  policyStatus: Partial<PolicyImplementMixed> = {};
  /** The ids of the guests who are already in the booking. */
  addedIds: readonly string[] = [];
  /** The guest to edit. */
  employee?: TravelEmployee;
  checkInDate?: string;
  /**
   * The guest list opens another page on which the user chooses or edits a guest. That page returns the guest
   * through this subject, as an observable that loads the guest's record.
   *
   * Each time the guest list opens such a page, it puts a new subject here. The opened page must copy the
   * subject to a field of its own at once: later, the subject here may be for another guest.
   */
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
   * Called by the guest list right before it opens the page for choosing or editing a guest. Emits as soon as
   * the user has chosen. The guest's record isn't loaded by then: the emitted observable loads it.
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
