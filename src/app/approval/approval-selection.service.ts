import { Injectable } from '@angular/core';
import { Subject } from 'rxjs';
import type { BizType } from '@app/core/constants';
import { onUserChange } from '@app/core/session/user-state';
import type { ApprovalSheet } from './records';

interface ApprovalSelectionState {
  bizType: BizType;
  /** The employee for whom the user chooses a travel approval. */
  employeeId: string;
  /** The number of the travel approval that the booking already has for this employee. */
  defaultApprovalNo?: string | null;
  /** The first day of the trip, "YYYY-MM-DD". */
  startDate?: string | null;
}

const nobody: ApprovalSelectionState = { bizType: 'Flight', employeeId: '' };

/**
 * Used when the user chooses a travel approval for a passenger. Passes the passenger from the booking page to
 * the list of travel approvals, and the chosen travel approval back.
 */
@Injectable({ providedIn: 'root' })
export class ApprovalSelectionService {
  private readonly selections = new Subject<ApprovalSheet>();
  private state = nobody;

  constructor() {
    onUserChange(() => (this.state = nobody));
  }

  get bizType(): BizType {
    return this.state.bizType;
  }
  get employeeId(): string {
    return this.state.employeeId;
  }
  get defaultApprovalNo(): string | null | undefined {
    return this.state.defaultApprovalNo;
  }
  get startDate(): string | null | undefined {
    return this.state.startDate;
  }

  setup(
    bizType: BizType,
    employeeId: string,
    defaultApprovalNo?: string | null,
    startDate?: string | null,
  ): void {
    this.state = { bizType, employeeId, defaultApprovalNo, startDate };
  }

  /**
   * Whether the list of travel approvals was opened for this passenger. Pages for other passengers may be
   * open in the background, and must ignore the chosen travel approval.
   */
  isFor(bizType: BizType, employeeId: string): boolean {
    return this.state.bizType === bizType && this.state.employeeId === employeeId;
  }

  getSelectApproval() {
    return this.selections.asObservable();
  }
  selectApproval(sheet: ApprovalSheet): void {
    this.selections.next(sheet);
  }
}
