import { Injectable } from '@angular/core';
import { Observable, Subject } from 'rxjs';
import type { BizType } from '@app/core/constants';
import type { TravelEmployee } from '../records';

/** The booking settings of the page that asks, handed out as they were given. */
export type EmployeePickerConfig = object;

/**
 * Carries chosen colleagues to the page that asked for them. A booking and an application for a trip can be open
 * at once in two tabs, so each has streams of its own.
 */
@Injectable({ providedIn: 'root' })
export class EmployeePickerService {
  private readonly bookingSelections = new Subject<TravelEmployee[]>();
  private readonly applicationSelections = new Subject<TravelEmployee[]>();
  private readonly bookingAdditions = new Subject<TravelEmployee>();
  private readonly applicationAdditions = new Subject<TravelEmployee>();

  readonly employees$ = this.bookingSelections.asObservable();
  readonly employeeResultForCreateApproval$ = this.applicationSelections.asObservable();
  readonly add$ = this.bookingAdditions.asObservable();
  readonly addForCreateApproval$ = this.applicationAdditions.asObservable();

  private state = {
    ignoreIds: [] as readonly string[],
    config: {} as EmployeePickerConfig,
    bizType: undefined as BizType | undefined,
    isFromCreateApproval: false,
    maxSelection: 0,
  };

  /** Employees that the page holds already. */
  get ignoreIds(): readonly string[] {
    return this.state.ignoreIds;
  }
  get config(): EmployeePickerConfig {
    return this.state.config;
  }
  get bizType(): BizType | undefined {
    return this.state.bizType;
  }
  /** Whether the next choice belongs to the application for a trip. */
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
    const target = this.isFromCreateApproval ? this.applicationSelections : this.bookingSelections;
    // Listeners may set up the next choice at once.
    this.resetCreateApprovalStatus();
    target.next(employees);
  }

  addEmployee(employee: TravelEmployee): void {
    const target = this.isFromCreateApproval ? this.applicationAdditions : this.bookingAdditions;
    this.resetCreateApprovalStatus();
    target.next(employee);
  }
}
