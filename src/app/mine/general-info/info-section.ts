import { DestroyRef, inject, signal } from '@angular/core';
import { Observable, Subscription } from 'rxjs';
import { ToastService } from '@app/core/feedback/toast.service';
import { errorStatusOf } from '@app/core/http/app-error';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { RowDeletions } from '@app/shared/ui/deletable-row/row-deletions';

const logger = getLogger('GeneralInfoPage');

export interface InfoSource<Row> {
  /** The name under which a failed `load` is logged, such as "queryAddress". */
  name: string;
  load(): Observable<readonly Row[]>;
  /** Deletes a traveller, address or invoice title. Emits whether that succeeded. */
  remove(id: string): Observable<boolean>;
  /** Emits when the user has added or changed a traveller, address or invoice title on another page. */
  changes: Observable<unknown>;
}

/**
 * The list in one tab of the page: travellers, addresses or invoice titles. Must be created in an injection
 * context.
 */
export class InfoSection<Row extends { id?: string | null }> {
  readonly rows = signal<readonly Row[]>([]);
  /**
   * The state that is shown instead of the list, such as "loading" or "searchNoData". Empty while the list is
   * shown.
   */
  readonly errorStatus = signal('');
  readonly deletions = new RowDeletions();
  private readonly toast = inject(ToastService);
  private request?: Subscription;

  constructor(private readonly source: InfoSource<Row>) {
    const changes = source.changes.subscribe(() => this.restart());
    inject(DestroyRef).onDestroy(() => {
      changes.unsubscribe();
      this.request?.unsubscribe();
    });
  }

  /** Loads the list, unless it is already loading. */
  query(): void {
    if (!this.request || this.request.closed) this.restart();
  }

  remove({ id }: Row): void {
    if (!id) return;
    this.deletions.run(id, this.source.remove(id)).subscribe({
      next: isGone => {
        if (!isGone) return void this.toast.showToast('删除失败!');
        this.rows.update(rows => rows.filter(row => row.id !== id));
        if (!this.rows().length) this.errorStatus.set('searchNoData');
      },
      error: (error: unknown) => {
        BusinessErrorHandler.handleError(error, 'delete', logger);
        // Loads the list again: the gateway may have deleted the row although the response was lost.
        this.restart();
      },
    });
  }

  private restart(): void {
    this.request?.unsubscribe();
    if (!this.rows().length) this.errorStatus.set('loading');
    this.request = this.source.load().subscribe({
      next: rows => {
        this.rows.set(rows);
        this.errorStatus.set(rows.length ? '' : 'searchNoData');
      },
      error: (error: unknown) => {
        logger.warn(this.source.name, error);
        // If the list already has rows, they stay, and no error is shown instead of them.
        this.errorStatus.set(this.rows().length ? '' : errorStatusOf(error));
      },
    });
  }
}
