import { Injectable, inject, signal } from '@angular/core';
import { BehaviorSubject, type Observable, Subject, Subscription, filter, finalize, map, take } from 'rxjs';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { onUserChange } from '@app/core/session/user-state';
import { EmployeeManageHttpService } from '@app/people/colleagues/employee-manage-http.service';
import { CustomDataService } from '@app/people/fields/custom-data.service';
import type { FrequentTraveller, TravelEmployee } from '@app/people/records';
import { FrequentTravellerHttpService } from '@app/people/travellers/frequent-traveller-http.service';
import { CorpIntFlightPolicyService } from '@app/policy/corp-product-policy.service';
import type { PolicyImplementMixed } from '@app/policy/policy-implement';
import type {
  CommonFlightPassenger,
  CommonFlightPassengerConfig,
  PassengerListItem,
} from '../booking-records';
import { buildPassengerListItems } from './passenger-rules';

/** An employee that the user has just created in the passenger editor. */
export type AddedEmployee = TravelEmployee & { employeeId: string };

const firstPeople = { pageNumber: 1, pageSize: 8 };

/**
 * Loads the people whom the user can book as passengers, and the organisation's requirements for passengers.
 * Each new booking form calls `setConfig({})` to forget the requirements of the previous form. For a business
 * trip, it then calls `setupPolicy()` to load the current ones.
 */
@Injectable({ providedIn: 'root' })
export class CommonFlightPassengerService {
  private readonly logger = getLogger('CommonFlightPassengerService');
  private readonly policy = inject(CorpIntFlightPolicyService);
  private readonly customData = inject(CustomDataService);
  private readonly employees = inject(EmployeeManageHttpService);
  private readonly travellers = inject(FrequentTravellerHttpService);
  private readonly updates = new Subject<AddedEmployee | CommonFlightPassenger>();
  /**
   * For each passenger record that was opened in the passenger editor: the record that the user saved there.
   * The browser's "forward" button reopens the editor with the old record, and the editor then shows the
   * saved one.
   */
  private readonly edits = new WeakMap<CommonFlightPassenger, CommonFlightPassenger>();
  private readonly bookingForOthers = new BehaviorSubject<boolean | undefined>(undefined);
  private readonly config = signal<CommonFlightPassengerConfig>({}, { equal: () => false });
  private readonly pending = signal(false);
  private readonly failed = signal(false);
  private setup?: Subscription;

  /** True while the travel policy is loading. The policy says which passenger fields are required. */
  readonly isPolicyPending = this.pending.asReadonly();
  /** True if the travel policy has failed to load. */
  readonly hasPolicyFailed = this.failed.asReadonly();
  /**
   * Emits whether the user may book for others, once the travel policy has loaded. Emits nothing for private
   * trips.
   */
  readonly canBookingForOthers: Observable<boolean> = this.bookingForOthers.pipe(
    filter(decision => decision !== undefined),
  );

  constructor() {
    onUserChange(() => this.setConfig({}));
  }

  /** A failure opens no error popup: the booking form then calls this again when the user submits it. */
  setupPolicy(): void {
    this.setup?.unsubscribe();
    this.pending.set(true);
    this.failed.set(false);
    this.setup = this.policy
      .getPolicyImplementMixed(skipErrorPopup('all'))
      .pipe(
        take(1),
        finalize(() => this.pending.set(false)),
      )
      .subscribe({
        next: policy => {
          if (!policy) return;
          this.processPolicy(policy);
          this.bookingForOthers.next(!!policy.canBookingForOthers);
        },
        error: (error: unknown) => {
          this.failed.set(true);
          this.logger.warn('setupPolicy', error);
        },
      });
  }

  /**
   * Copies the organisation's requirements from the loaded travel policy into `config`. It changes the
   * existing object, because open pages may already hold it.
   */
  processPolicy(policy: PolicyImplementMixed): void {
    const { projectEnabled, wasGreenChannel, canBookingForOthers, customizeFieldConfig } = policy;
    const config = Object.assign(this.config(), {
      projectEnabled,
      projectRequired: projectEnabled && policy.projectRequired,
      ...(wasGreenChannel !== true && {
        approvalEnabled: policy.approvalEnabled,
        inputApprovalNoEnabled: policy.inputApprovalNoEnabled,
        approvalRequired: policy.approvalRequired,
      }),
      canBookingForOthers,
      wasGreenChannel,
      customizeFieldConfig,
    });
    this.config.set(config);
    if (customizeFieldConfig) this.customData.initCustomData(customizeFieldConfig);
  }

  setConfig(config: CommonFlightPassengerConfig): void {
    // Cancel the request of `setupPolicy`: its response would change the new config.
    this.setup?.unsubscribe();
    this.failed.set(false);
    this.bookingForOthers.next(undefined);
    this.config.set(config);
  }

  getConfig(): CommonFlightPassengerConfig {
    return this.config();
  }

  /** Emits each passenger that the user has saved in the passenger editor. */
  watchPassengerUpdate(): Observable<AddedEmployee | CommonFlightPassenger> {
    return this.updates.asObservable();
  }

  updatePassenger(passenger: AddedEmployee | CommonFlightPassenger): void {
    this.updates.next(passenger);
  }

  /**
   * Called when the user saves a passenger in the passenger editor. `opened` is the old record, with which
   * the editor was opened. The browser's "forward" button may open the editor with it again: `getEdited` then
   * returns the saved record instead.
   */
  keepEdit(opened: CommonFlightPassenger, passenger: CommonFlightPassenger): void {
    this.edits.set(opened, passenger);
    this.updatePassenger(passenger);
  }

  getEdited(opened: CommonFlightPassenger): CommonFlightPassenger {
    return this.edits.get(opened) ?? opened;
  }

  getPassengerList(isEmployee = true): Observable<PassengerListItem[]> {
    return isEmployee ? this.getEmployeeList() : this.getFrequentTravellerList();
  }

  getEmployeeList(): Observable<PassengerListItem[]> {
    return this.employees
      .getEmployeeSimpleInfoPageWithBookingPermission(firstPeople)
      .pipe(map(answer => buildPassengerListItems(answer?.content ?? [])));
  }

  getFrequentTravellerList(): Observable<PassengerListItem[]> {
    return this.travellers
      .search(firstPeople)
      .pipe(map(answer => buildPassengerListItems(answer?.content ?? [])));
  }

  getEmployeeById(id: string): Observable<TravelEmployee> {
    return this.employees.getEmployeeForTravelInfo(id, undefined, undefined, skipErrorPopup());
  }

  getFrequentTravellerById(id: string): Observable<FrequentTraveller> {
    return this.travellers.get(id, undefined, undefined, skipErrorPopup());
  }
}
