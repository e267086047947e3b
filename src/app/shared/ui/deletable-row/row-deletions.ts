import { signal } from '@angular/core';
import { EMPTY, Observable, defer, finalize } from 'rxjs';

/** Knows which rows of a list are being deleted. The list shows them in grey. */
export class RowDeletions {
  private readonly ids = signal<readonly string[]>([]);

  includes(id: string | null | undefined): boolean {
    return !!id && this.ids().includes(id);
  }

  /**
   * Sends the request that deletes a row. Sends nothing if one is already running: the gateway would refuse
   * to delete the record twice.
   */
  run<Answer>(id: string, request$: Observable<Answer>): Observable<Answer> {
    return defer(() => {
      if (this.includes(id)) return EMPTY;
      this.ids.update(ids => [...ids, id]);
      return request$.pipe(finalize(() => this.ids.update(ids => ids.filter(other => other !== id))));
    });
  }
}
