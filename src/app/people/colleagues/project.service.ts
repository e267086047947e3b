import { Injectable } from '@angular/core';
import { Observable, Subject } from 'rxjs';
import { onUserChange } from '@app/core/session/user-state';
import type { Project } from '../records';

/** Carries the chosen project to the page that opened the list. */
@Injectable({ providedIn: 'root' })
export class ProjectService {
  private readonly choices = new Subject<Project>();
  private defaultId?: string;

  constructor() {
    // Another identity may belong to another organisation.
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
