import { Injectable } from '@angular/core';
import { Subject } from 'rxjs';
import type { BizType } from '@app/core/constants';
import { onUserChange } from '@app/core/session/user-state';
import type { ApprovalSheet } from './records';

interface ApprovalSelectionState {
  bizType: BizType;
  /** The traveller for whom a travel approval is chosen. */
  employeeId: string;
  /** The approval number that the traveller already has. */
  defaultApprovalNo?: string | null;
  /** The first day of the trip, "YYYY-MM-DD". */
  startDate?: string | null;
}

const nobody: ApprovalSelectionState = { bizType: 'Flight', employeeId: '' };

/** Passes the traveller to the list of travel approvals, and the chosen approval back to the editor. */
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
   * Whether the user chooses a travel approval for this traveller. A page that edits a traveller asks this
   * before it takes the chosen approval, since such pages for other travellers may be open in the background.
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
