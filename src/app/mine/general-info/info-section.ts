import { computed, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Observable } from 'rxjs';
import { ToastService } from '@app/core/feedback/toast.service';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { RowDeletions } from '@app/shared/ui/deletable-row/row-deletions';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';

const logger = getLogger('GeneralInfoPage');

export interface InfoSource<Row> {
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
  readonly list = new LoadedRecord(() => this.source.load());
  readonly rows = computed(() => this.list.value() ?? []);
  readonly isEmpty = computed(() => this.list.value()?.length === 0);
  readonly deletions = new RowDeletions();
  private readonly toast = inject(ToastService);

  constructor(private readonly source: InfoSource<Row>) {
    source.changes.pipe(takeUntilDestroyed()).subscribe(() => this.list.load());
  }

  /** Loads the list, unless it is already loading. */
  query(): void {
    if (this.list.complete()) this.list.load();
  }

  remove({ id }: Row): void {
    if (!id) return;
    this.deletions.run(id, this.source.remove(id)).subscribe({
      next: isGone => {
        if (!isGone) return void this.toast.showToast('删除失败!');
        const isLoading = !this.list.complete();
        this.list.show(this.rows().filter(row => row.id !== id));
        // `show` has cancelled the request, which may load a row that the user has just added.
        if (isLoading) this.list.load();
      },
      error: (error: unknown) => {
        BusinessErrorHandler.handleError(error, 'delete', logger);
        // Loads the list again: the gateway may have deleted the row although the response was lost.
        this.list.load();
      },
    });
  }
}
