import { Injectable } from '@angular/core';
import { Observable, Subject } from 'rxjs';
import type { BizType } from '@app/core/constants';
import type { TravelEmployee } from '../records';

/**
 * The organisation's booking settings. A booking page passes them to `EmployeePickerService` when it opens
 * the colleague list. No page of this app reads them there. They stay because code outside this app may read
 * them.
 */
export type EmployeePickerConfig = object;

/**
 * Passes the selected colleagues to the page that opened the colleague list. A booking and a travel approval
 * can be open at the same time, so each has its own observables and gets only its own colleagues.
 */
@Injectable({ providedIn: 'root' })
export class EmployeePickerService {
  private readonly bookingSelections = new Subject<TravelEmployee[]>();
  private readonly approvalSelections = new Subject<TravelEmployee[]>();
  private readonly bookingAdditions = new Subject<TravelEmployee>();
  private readonly approvalAdditions = new Subject<TravelEmployee>();

  readonly employees$ = this.bookingSelections.asObservable();
  readonly employeeResultForCreateApproval$ = this.approvalSelections.asObservable();
  readonly add$ = this.bookingAdditions.asObservable();
  readonly addForCreateApproval$ = this.approvalAdditions.asObservable();

  private state = {
    ignoreIds: [] as readonly string[],
    config: {} as EmployeePickerConfig,
    bizType: undefined as BizType | undefined,
    isFromCreateApproval: false,
    maxSelection: 0,
  };

  /** Ids of colleagues whom the booking or travel approval already has. The colleague list hides them. */
  get ignoreIds(): readonly string[] {
    return this.state.ignoreIds;
  }
  get config(): EmployeePickerConfig {
    return this.state.config;
  }
  get bizType(): BizType | undefined {
    return this.state.bizType;
  }
  /** Whether colleagues are selected for a travel approval, not for a booking. */
  get isFromCreateApproval(): boolean {
    return this.state.isFromCreateApproval;
  }
  get maxSelection(): number {
    return this.state.maxSelection || Infinity;
  }

  setup(
    ignoreIds: readonly string[] = [],
    config?: EmployeePickerConfig | null,
    bizType?: BizType,
    isFromCreateApproval = false,
    maxSelection = 0,
  ): void {
    this.state = { ignoreIds, config: config ?? {}, bizType, isFromCreateApproval, maxSelection };
  }

  resetCreateApprovalStatus(): void {
    this.state.isFromCreateApproval = false;
  }

  watchEmployeesSelecting(): Observable<TravelEmployee[]> {
    return this.isFromCreateApproval ? this.employeeResultForCreateApproval$ : this.employees$;
  }

  watchEmployeeAdding(): Observable<TravelEmployee> {
    return this.isFromCreateApproval ? this.addForCreateApproval$ : this.add$;
  }

  selectEmployees(employees: TravelEmployee[]): void {
    const target = this.isFromCreateApproval ? this.approvalSelections : this.bookingSelections;
    // Must come before `next`: the page that receives the colleagues may call `setup` for the next selection
    // at once, and a later reset would undo that.
    this.resetCreateApprovalStatus();
    target.next(employees);
  }

  addEmployee(employee: TravelEmployee): void {
    const target = this.isFromCreateApproval ? this.approvalAdditions : this.bookingAdditions;
    this.resetCreateApprovalStatus();
    target.next(employee);
  }
}
