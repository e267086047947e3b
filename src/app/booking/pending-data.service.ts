import { Injectable, Injector, effect, inject, untracked } from '@angular/core';
import { Observable, defer, of, switchMap, take } from 'rxjs';
import { AlertService } from '@app/core/feedback/alert.service';
import { LoadingService, backAllowed } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';

/** Data that an order needs and that the booking form may still be loading. */
export interface PendingData {
  readonly isKnown: () => boolean;
  /** True while the data is loading. Must read signals, or the app doesn't notice the end of the loading. */
  readonly isLoading: () => boolean;
  /**
   * Called if data is missing when the user taps the submit button. Requests the missing data again, except
   * data that is still loading. If a request fails, it shows its error itself.
   */
  readonly loadMissing?: () => void;
  /**
   * The question that the user is asked if the data couldn't be loaded: whether to order without it.
   * Undefined if the order can't be sent without the data. A function is called after the loading, for data of
   * which only a part can be left out.
   */
  readonly goOnWithout?: string | (() => string | undefined);
  /** The order request that the form would send now. If it changes during the wait, no order is sent. */
  readonly order?: () => unknown;
}

/**
 * When the user taps the submit button, data that the order needs may still be loading. The methods of this
 * service wait for it. Use them as checks before the order: `OrderSubmitLock` runs such checks, and ignores
 * further taps meanwhile.
 */
@Injectable({ providedIn: 'root' })
export class PendingDataService {
  private readonly loading = inject(LoadingService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);
  private readonly injector = inject(Injector);

  /**
   * Waits for the data, then emits true if the order may be sent. Emits false if the data has changed the
   * order, because the user must check it first.
   */
  wait({ isKnown, isLoading, loadMissing, goOnWithout, order }: PendingData): Observable<boolean> {
    return defer(() => {
      if (isKnown()) return of(true);
      const seen = JSON.stringify(order?.());
      loadMissing?.();
      return this.loading.cover('正在查询价格...', this.whenLoaded(isLoading), backAllowed).pipe(
        switchMap(async () => {
          if (JSON.stringify(order?.()) !== seen) {
            void this.toast.showToast('价格或内容有变化，尚未提交，请核对');
            return false;
          }
          if (isKnown()) return true;
          const message = typeof goOnWithout === 'function' ? goOnWithout() : goOnWithout;
          return !!message && this.alert.confirm({ message, okText: '继续' });
        }),
      );
    });
  }

  /** Emits once, as soon as the data has loaded or has failed to load. `isLoading` must read signals. */
  whenLoaded(isLoading: () => boolean): Observable<void> {
    return new Observable<void>(answer => {
      const watch = effect(
        () => {
          if (!isLoading()) untracked(() => answer.next());
        },
        { injector: this.injector, manualCleanup: true },
      );
      return () => watch.destroy();
    }).pipe(take(1));
  }
}
