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

/** A guest with the id by which the picker marks selected colleagues. */
export type SelectedHotelEmployee = HotelEmployeeGuest & { employeeId: string };

/** Passes data between the guest list of a business trip and the pages that choose and edit guests. */
@Injectable({ providedIn: 'root' })
export class HotelEmployeeMultipleService {
  private readonly logger = getLogger('HotelEmployeeMultipleService');
  private readonly auth = inject(AuthService);
  private readonly employees = inject(EmployeeManageHttpService);
  private readonly loginInfo = inject(EmployeeLoginInfoService);
  private readonly employees$ = new Subject<HotelEmployeeGuest[]>();
  private readonly editEmployee$ = new Subject<HotelEmployeeGuest>();

  // The guest list or the booking form sets the following fields right before it opens a page to choose or
  // edit guests. Only `corpHotelPolicy` is set earlier, once the data of the booking form has loaded.
  corpHotelPolicy: Partial<PolicyImplementMixed> = {};
  /** False if the guests' travel approval comes from a link login. */
  canChangeApproval = true;
  /**
   * The guests whom the user has chosen so far. A booking form sets this list when it opens the page to
   * choose guests. Several forms can be open, and all of them receive the newly chosen guests. A form ignores
   * these unless this is still the same array (`===`) that the form has set. So never assign a copy.
   */
  selectedEmployees: readonly SelectedHotelEmployee[] = [];
  /** How many guests the user must choose: one for each room. */
  roomCount = 1;
  /**
   * The guest to edit. A booking form sets this record when it opens the editor. Several forms can be open,
   * and all of them receive the edited guest. A form ignores it unless this is still the same object (`===`)
   * that the form has set. So never assign a copy.
   */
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
   * Emits the signed-in user as a guest. If `optionalApproval` is given, emits nothing unless this travel
   * approval names the user.
   */
  addSelf(optionalApproval?: OptionalApproval): Observable<HotelEmployeeGuest[]> {
    return this.userId().pipe(
      filter(id => !optionalApproval || isOfferedTo(optionalApproval, id)),
      switchMap(id => this.employees.getEmployeeForTravelInfo(id)),
      map(self => [self]),
    );
  }

  /** Emits the user as a guest if the travel approval of the link login names them. */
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
