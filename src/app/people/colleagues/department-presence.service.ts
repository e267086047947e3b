import { Injectable, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Subscription } from 'rxjs';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { takeUntilUserChange, userState } from '@app/core/session/user-state';
import { DepartmentHttpService } from './department-http.service';
import { isNode } from './department-tree';

/**
 * Finds out whether the organisation has departments. Small organisations have none, and forms must not
 * require a department then.
 */
@Injectable({ providedIn: 'root' })
export class DepartmentPresence {
  private readonly http = inject(DepartmentHttpService);
  private readonly logger = getLogger('DepartmentPresence');
  private readonly takeUntilUserChange = takeUntilUserChange();
  private readonly none = userState(false);
  private request = Subscription.EMPTY;

  /** True if the organisation has no departments. False until the gateway has responded. */
  readonly hasNoDepartments = toSignal(this.none, { requireSync: true });

  /**
   * Loads again whether the organisation has departments, since it may have added some. Each form
   * with a department field calls this.
   */
  look(): void {
    if (!this.request.closed) return;
    this.request = this.http
      .getDeptTreeNodes(true, undefined, undefined, skipErrorPopup('all'))
      .pipe(this.takeUntilUserChange())
      .subscribe({
        next: tree => this.none.next(!tree?.some(isNode)),
        // No error message here: the department list shows one when the user opens it.
        error: (error: unknown) => this.logger.warn('look', error),
      });
  }
}
