import { Injectable, inject } from '@angular/core';
import { EMPTY, type Observable, catchError, defer, map, of, switchMap } from 'rxjs';
import { EmployeeLoginInfoService } from '@app/approval/employee-login-info.service';
import { isOfferedTo, withOptionalApproval } from '@app/approval/optional-approval';
import { addTravellerCacheKey } from '@app/core/constants/storage-keys';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { EmployeeManageHttpService } from '@app/people/colleagues/employee-manage-http.service';
import type { FrequentTraveller, TravelEmployee } from '@app/people/records';
import { comparableName } from '@app/shared/format/names/printed-text';
import type {
  OrganisationPassenger,
  ProtocolOfRoute,
  ProtocolWhitelistResult,
} from '../../shared/booking-records';
import type { ReplacedBooking } from '../../shared/order-records';
import {
  type PassengerRequirements,
  checkedPassenger,
  passengerOfEmployee,
  passengerOfTraveller,
} from '../passenger-rules';
import { WhitelistService } from '../whitelist.service';
import { FillOrderPassengers, type CachedPassenger } from './fill-order-passengers';

/** Marks passengers who may not use the fares that their organisation has agreed with an airline. */
function markRefused(
  passengers: readonly OrganisationPassenger[],
  answer: ProtocolWhitelistResult,
): OrganisationPassenger[] {
  const refused = answer.passengers?.filter(({ matched }) => !matched) ?? [];
  return passengers.map(passenger => ({
    ...passenger,
    isNotInWhiteList: refused.some(
      ({ name, docType, docNo }) =>
        comparableName(name) === comparableName(passenger.passengerName) &&
        docType === passenger.docType &&
        docNo === passenger.docNo,
    ),
  }));
}

/**
 * After a failed booking, `replaced`, the user books another flight. Returns the passenger with the travel
 * approval from the failed booking, since the user may have signed in with another approval since.
 */
function withEarlierApproval(
  passenger: OrganisationPassenger,
  replaced: ReplacedBooking | undefined,
  isSelfBookingOnly: boolean,
): OrganisationPassenger {
  // The failed booking contains only the passengers' names, and two colleagues can have the same name. So the
  // approval is copied only if the user may book only for themselves: the passenger is then the user.
  if (!isSelfBookingOnly) return passenger;
  const approvalNo = replaced?.passengers.find(
    ({ passengerName }) => comparableName(passengerName) === comparableName(passenger.passengerName),
  )?.approvalNo;
  return approvalNo ? { ...passenger, approvalNo, approvalId: approvalNo } : passenger;
}

/** The passengers of a booking: colleagues on business trips, travellers on private trips. */
@Injectable()
export abstract class OrganisationPassengers extends FillOrderPassengers<OrganisationPassenger> {
  private readonly employees = inject(EmployeeManageHttpService);
  private readonly loginInfo = inject(EmployeeLoginInfoService);
  private readonly whitelist = inject(WhitelistService);
  private readonly logger = getLogger('FlightFillOrderPassengerService');
  protected readonly cacheKey = addTravellerCacheKey;
  protected abstract readonly requirements: PassengerRequirements;

  addPassenger(employees: readonly TravelEmployee[]): void {
    const { lastDay, replaced, optionalApproval } = this.context();
    const added = employees.map(employee =>
      passengerOfEmployee(withOptionalApproval(employee, optionalApproval), lastDay),
    );
    const isSelfBookingOnly = this.isSelfBookingOnly();
    this.selection.add(
      added.map(passenger => this.check(withEarlierApproval(passenger, replaced, isSelfBookingOnly))),
    );
  }

  addFrequnceTraveller(travellers: readonly FrequentTraveller[]): void {
    const { lastDay } = this.context();
    this.selection.add(travellers.map(traveller => this.check(passengerOfTraveller(traveller, lastDay))));
  }

  /**
   * Selects the user as the first passenger if they may book only for themselves, or if their travel approval
   * names them. An approval from the sign-in link may let all users book (`approvalLetsBookForOthers`) without
   * naming them, so `userWithApproval` looks for the user in it.
   *
   * Has no effect if the form has already selected the passengers of an earlier booking that failed.
   */
  override addUserIfNeeded(userId: string): Observable<unknown> {
    return defer(() => {
      const { useExternalParams, optionalApproval, replaced } = this.context();
      if (replaced && this.selectedPassengers().length) return EMPTY;
      const mayBeInApproval = useExternalParams
        ? this.approvalLetsBookForOthers
        : isOfferedTo(optionalApproval, userId);
      if (!this.isSelfBookingOnly() && !mayBeInApproval) return EMPTY;
      return useExternalParams
        ? this.userWithApproval(userId)
        : this.employees.getEmployeeForTravelInfo(userId);
    }).pipe(
      map(employee => employee && this.addPassenger([employee])),
      catchError((error: unknown) => {
        BusinessErrorHandler.handleError(error, 'addUserIfNeeded', this.logger);
        return EMPTY;
      }),
    );
  }

  private userWithApproval(userId: string): Observable<TravelEmployee | undefined> {
    return this.loginInfo.getInfo('Flight').pipe(
      switchMap(info =>
        // Users who may book only for themselves are always passengers, even if the travel approval doesn't
        // name them. Other users are passengers only if it does.
        this.isSelfBookingOnly()
          ? this.loginInfo.getEmployees([userId], info?.approval?.approvalNo ?? '')
          : this.loginInfo.getEmployeeListInApprovalSheet(info),
      ),
      map(travellers => travellers.find(({ id }) => id === userId)),
    );
  }

  /**
   * Replaces a passenger after editing. `isNotInWhiteList` stays only if the document is the same: the
   * whitelist for the fares that the organisation has agreed with an airline lists passengers by document.
   */
  updatePassengerInfo(edited: OrganisationPassenger): void {
    const stored = this.selectedPassengers().find(({ id }) => !!id && id === edited.id);
    const isSameDocument =
      !!stored?.docNo && stored.docType === edited.docType && stored.docNo === edited.docNo;
    this.selection.replace(
      this.check({ ...edited, isNotInWhiteList: isSameDocument && stored.isNotInWhiteList }),
    );
  }

  isAllPassengerOk(): boolean {
    return this.selectedPassengers().every(
      ({ errorMsg, isNotInWhiteList }) => !errorMsg && !isNotInWhiteList,
    );
  }

  /**
   * Whether all passengers may use the fares that their organisation has agreed with airlines. Marks those
   * who may not.
   */
  checkTravellersInWhiteList(protocols: ProtocolOfRoute[]): Observable<boolean> {
    if (!protocols.length) return of(true);
    return this.whitelist.checkTravellersInWhiteList(this.selectedPassengers(), protocols).pipe(
      map(answer => {
        if (!answer.matched) this.selection.set(markRefused(this.selectedPassengers(), answer));
        return answer.matched;
      }),
    );
  }

  protected adopt({ docs, ...kept }: CachedPassenger): OrganisationPassenger {
    const own: CachedPassenger = { ...kept, errors: undefined, verifyResult: undefined };
    return { ...own, employeeDocs: kept.employeeDocs ?? docs };
  }

  protected check(passenger: OrganisationPassenger): OrganisationPassenger {
    return checkedPassenger(passenger, this.requirements, this.context(), passenger.wasEmployee);
  }
}
