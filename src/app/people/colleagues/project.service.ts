import { Injectable } from '@angular/core';
import { Observable, Subject } from 'rxjs';
import { onUserChange } from '@app/core/session/user-state';
import type { Project } from '../records';

/**
 * Connects the project list with the page that opened it: passes the preselected project to the list, and
 * returns the selected one.
 */
@Injectable({ providedIn: 'root' })
export class ProjectService {
  private readonly choices = new Subject<Project>();
  private defaultId?: string;

  constructor() {
    // The new identity may belong to another organisation, which has other projects.
    onUserChange(() => (this.defaultId = undefined));
  }

  setDefaultProject(id: string | undefined): void {
    this.defaultId = id;
  }
  getDefaultProjectId(): string | undefined {
    return this.defaultId;
  }

  getSelectProject(): Observable<Project> {
    return this.choices.asObservable();
  }
  updateSelectProject(project: Project): void {
    this.choices.next(project);
  }
}
