import { Injectable, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Subscription } from 'rxjs';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { takeUntilUserChange, userState } from '@app/core/session/user-state';
import { DepartmentHttpService } from './department-http.service';
import { isNode } from './department-tree';

/** Whether the organisation has departments. Small ones have none, so forms must not require a choice. */
@Injectable({ providedIn: 'root' })
export class DepartmentPresence {
  private readonly http = inject(DepartmentHttpService);
  private readonly logger = getLogger('DepartmentPresence');
  private readonly takeUntilUserChange = takeUntilUserChange();
  private readonly none = userState(false);
  private request = Subscription.EMPTY;

  /** False until the response arrives. */
  readonly areNone = toSignal(this.none, { requireSync: true });

  /** Called by forms that lack a department. Sends a request each time: a department may have been added. */
  look(): void {
    if (!this.request.closed) return;
    this.request = this.http
      .getDeptTreeNodes(true, undefined, undefined, skipErrorPopup('all'))
      .pipe(this.takeUntilUserChange())
      .subscribe({
        next: tree => this.none.next(!tree?.some(isNode)),
        // The department list itself shows the error and offers a retry.
        error: (error: unknown) => this.logger.warn('look', error),
      });
  }
}
