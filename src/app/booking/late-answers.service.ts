import { Injectable, Injector, effect, inject, untracked } from '@angular/core';
import { Observable, defer, map, of } from 'rxjs';
import { LoadingService, forReading } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';

/** What an order needs, while the form may still be loading it. */
export interface LateAnswers {
  readonly isKnown: () => boolean;
  /** Reads signals. */
  readonly isLoading: () => boolean;
  /** Asks again for what has failed, and for nothing that is on its way. Each failure is told where it comes. */
  readonly ask?: () => void;
  /** The order as the form would place it now, where an answer may change it. */
  readonly order?: () => unknown;
}

/** Lets the tap that orders wait for what still loads; part of its `OrderAttempt`, so that a second tap does nothing. */
@Injectable({ providedIn: 'root' })
export class LateAnswersService {
  private readonly loading = inject(LoadingService);
  private readonly toast = inject(ToastService);
  private readonly injector = inject(Injector);

  /** Whether all is known, and the order still the one that the user has seen. */
  wait({ isKnown, isLoading, ask, order }: LateAnswers): Observable<boolean> {
    return defer(() => {
      if (isKnown()) return of(true);
      const seen = JSON.stringify(order?.());
      ask?.();
      return this.loading.cover('正在查询价格...', this.ended(isLoading), forReading).pipe(
        map(() => {
          if (!isKnown()) return false;
          const isSame = JSON.stringify(order?.()) === seen;
          if (!isSame) void this.toast.showToast('订单内容有更新，请核对后再提交');
          return isSame;
        }),
      );
    });
  }

  private ended(isLoading: () => boolean): Observable<void> {
    return new Observable(answer => {
      const watch = effect(
        () => {
          if (!isLoading()) untracked(() => answer.next());
        },
        { injector: this.injector, manualCleanup: true },
      );
      return () => watch.destroy();
    });
  }
}
