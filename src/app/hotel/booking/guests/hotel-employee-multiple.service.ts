import { Injectable, inject } from '@angular/core';
import { type Observable, Subject, filter, map, switchMap, take } from 'rxjs';
import { EmployeeLoginInfoService } from '@app/approval/employee-login-info.service';
import { type OptionalApproval, isOfferedTo } from '@app/approval/optional-approval';
import { getLogger } from '@app/core/logging/logger';
import { AuthService } from '@app/core/session/auth.service';
import { onUserChange } from '@app/core/session/user-state';
import { EmployeeManageHttpService } from '@app/people/colleagues/employee-manage-http.service';
import type { PolicyImplementMixed } from '@app/policy/policy-implement';
import type { HotelEmployeeGuest } from '../../order-records';

/** A guest as the picker marks them. */
export type SelectedHotelEmployee = HotelEmployeeGuest & { employeeId: string };

/** Between the rooms of a business trip and the pages on which their guests are chosen and edited. */
@Injectable({ providedIn: 'root' })
export class HotelEmployeeMultipleService {
  private readonly logger = getLogger('HotelEmployeeMultipleService');
  private readonly auth = inject(AuthService);
  private readonly employees = inject(EmployeeManageHttpService);
  private readonly loginInfo = inject(EmployeeLoginInfoService);
  private readonly employees$ = new Subject<HotelEmployeeGuest[]>();
  private readonly editEmployee$ = new Subject<HotelEmployeeGuest>();

  // Written by the rooms, or by their page, right before they open a page.
  corpHotelPolicy: Partial<PolicyImplementMixed> = {};
  /** False when the approval comes with the login. */
  canChangeApproval = true;
  /** Who has a room already. The rooms know an answer as theirs by this very list. */
  selectedEmployees: readonly SelectedHotelEmployee[] = [];
  /** As many guests have to be chosen. */
  roomCount = 1;
  /** Like the list above, it marks whose answer an edited guest is. */
  editEmployee?: HotelEmployeeGuest;
  checkInDate?: string;

  constructor() {
    onUserChange(() => {
      this.corpHotelPolicy = {};
      this.canChangeApproval = true;
      this.selectedEmployees = [];
      this.roomCount = 1;
      this.editEmployee = this.checkInDate = undefined;
    });
  }

  getEmployees(): Observable<HotelEmployeeGuest[]> {
    return this.employees$.asObservable();
  }

  getCurrentEditEmployee(): Observable<HotelEmployeeGuest> {
    return this.editEmployee$.asObservable();
  }

  updateSelectedEmployees(list: HotelEmployeeGuest[]): void {
    this.logger.info(
      'updateSelectedEmployee',
      list.map(({ id }) => id),
    );
    this.employees$.next(list);
  }

  updateEditEmployee(record: HotelEmployeeGuest): void {
    this.editEmployee$.next(record);
  }

  /**
   * Yields the user as a guest, to whoever asks: another booking may be open in the next tab. With an application only if
   * it names them.
   */
  addSelf(optionalApproval?: OptionalApproval): Observable<HotelEmployeeGuest[]> {
    return this.userId().pipe(
      filter(id => !optionalApproval || isOfferedTo(optionalApproval, id)),
      switchMap(id => this.employees.getEmployeeForTravelInfo(id)),
      map(self => [self]),
    );
  }

  /** Yields the user if the sheet of the login names them. */
  fillEmployeeInApproval(max = 5): Observable<HotelEmployeeGuest[]> {
    return this.userId().pipe(
      switchMap(id =>
        this.loginInfo.getInfo('Hotel').pipe(
          switchMap(info => this.loginInfo.getEmployeeListInApprovalSheet(info, [], max)),
          map(travellers => travellers.filter(traveller => traveller.id === id)),
        ),
      ),
    );
  }

  private userId(): Observable<string> {
    return this.auth.loginUserInfo.pipe(
      take(1),
      map(({ id }) => id),
    );
  }
}
