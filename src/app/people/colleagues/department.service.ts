import { Injectable } from '@angular/core';
import { Observable, Subject } from 'rxjs';
import { onUserChange } from '@app/core/session/user-state';
import type { DepartmentNode } from '../records';

export type DepartmentChoice = Pick<DepartmentNode, 'id' | 'name'>;

/**
 * Connects the department list with the page that opened it: passes the preselected department to the list,
 * and returns the selected one.
 */
@Injectable({ providedIn: 'root' })
export class DepartmentService {
  private readonly choices = new Subject<DepartmentChoice>();
  private defaultId?: string;
  private selectedId?: string;

  constructor() {
    // The new identity may belong to another organisation, which has other departments.
    onUserChange(() => this.resetDefaultAndSelectDeparmentId());
  }

  /**
   * Called before the department list opens, with the department of the form. The list preselects it only if
   * the user hasn't selected any department yet: users often enter several people of one department.
   */
  setDefaultDepartmentId(id: string | undefined): void {
    this.defaultId = id;
  }
  getDefaultDepartmentId(): string | undefined {
    return this.defaultId;
  }
  resetDefaultDepartmentId(): void {
    this.defaultId = undefined;
  }

  /** Emits the departments that the user selects after the subscription. */
  getSelectDepartment(): Observable<DepartmentChoice> {
    return this.choices.asObservable();
  }
  updateSelectDepartment(department: DepartmentChoice): void {
    this.choices.next(department);
    this.selectedId = department.id;
  }
  /** The department selected last, on any page. */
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
