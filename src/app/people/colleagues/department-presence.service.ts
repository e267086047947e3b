import { Injectable, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Subscription } from 'rxjs';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { takeUntilUserChange, userState } from '@app/core/session/user-state';
import { DepartmentHttpService } from './department-http.service';
import { isNode } from './department-tree';

/** Small organisations have no departments: nobody there can be asked to choose one. */
@Injectable({ providedIn: 'root' })
export class DepartmentPresence {
  private readonly http = inject(DepartmentHttpService);
  private readonly logger = getLogger('DepartmentPresence');
  private readonly takeUntilUserChange = takeUntilUserChange();
  private readonly none = userState(false);
  private request = Subscription.EMPTY;

  /** False until it is known. */
  readonly areNone = toSignal(this.none, { requireSync: true });

  /** For a form that lacks a department. One that has been added meanwhile is found, too. */
  look(): void {
    if (!this.request.closed) return;
    this.request = this.http
      .getDeptTreeNodes(true, undefined, undefined, skipErrorPopup('all'))
      .pipe(this.takeUntilUserChange())
      .subscribe({
        next: tree => this.none.next(!tree?.some(isNode)),
        // The list itself tells what is wrong, and offers to load it again.
        error: (error: unknown) => this.logger.warn('look', error),
      });
  }
}
