import { Injectable } from '@angular/core';
import { Observable, Subject } from 'rxjs';
import { onUserChange } from '@app/core/session/user-state';
import type { DepartmentNode } from '../records';

export type DepartmentChoice = Pick<DepartmentNode, 'id' | 'name'>;

/** Passes the department to preselect to the department list, and the chosen one to the page behind it. */
@Injectable({ providedIn: 'root' })
export class DepartmentService {
  private readonly choices = new Subject<DepartmentChoice>();
  private defaultId?: string;
  private selectedId?: string;

  constructor() {
    // Another identity may belong to another organisation.
    onUserChange(() => this.resetDefaultAndSelectDeparmentId());
  }

  setDefaultDepartmentId(id: string | undefined): void {
    this.defaultId = id;
  }
  getDefaultDepartmentId(): string | undefined {
    return this.defaultId;
  }
  resetDefaultDepartmentId(): void {
    this.defaultId = undefined;
  }

  /** Emits later choices only, never an earlier one. */
  getSelectDepartment(): Observable<DepartmentChoice> {
    return this.choices.asObservable();
  }
  updateSelectDepartment(department: DepartmentChoice): void {
    this.choices.next(department);
    this.selectedId = department.id;
  }
  /** The last choice, whichever page it was made for. */
  getSelectDepartmentId(): string | undefined {
    return this.selectedId;
  }
  resetSelectDepartmentId(): void {
    this.selectedId = undefined;
  }

  resetDefaultAndSelectDeparmentId(): void {
    this.resetDefaultDepartmentId();
    this.resetSelectDepartmentId();
  }
}
