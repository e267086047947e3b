import { Injectable, Injector, effect, inject, untracked } from '@angular/core';
import { Observable, defer, of, switchMap } from 'rxjs';
import { AlertService } from '@app/core/feedback/alert.service';
import { LoadingService, backAllowed } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import type { InsuranceChoice } from './insurance-choice';

/** What an order needs, while the form may still be loading it. */
export interface LateAnswers {
  readonly isKnown: () => boolean;
  /** Reads signals. */
  readonly isLoading: () => boolean;
  /** Asks again for what has failed, and for nothing that is on its way. Each failure is told where it comes. */
  readonly ask?: () => void;
  /** For what the order could do without: asks the user, where no answer can be had. */
  readonly goOnWithout?: string;
  /** The order as the form would place it now, where an answer may change it. */
  readonly order?: () => unknown;
}

/** Lets the tap that orders wait for what still loads; part of its `OrderSubmitLock`, so that a second tap does nothing. */
@Injectable({ providedIn: 'root' })
export class PendingDataService {
  private readonly loading = inject(LoadingService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);
  private readonly injector = inject(Injector);

  /** Whether all is known, and the order still the one that the user has seen. */
  wait({ isKnown, isLoading, ask, goOnWithout, order }: LateAnswers): Observable<boolean> {
    return defer(() => {
      if (isKnown()) return of(true);
      const seen = JSON.stringify(order?.());
      ask?.();
      return this.loading.cover('正在查询价格...', this.ended(isLoading), backAllowed).pipe(
        switchMap(async () => {
          if (!isKnown()) return !!goOnWithout && this.alert.ask({ message: goOnWithout, okText: '继续' });
          const isSame = JSON.stringify(order?.()) === seen;
          if (!isSame) void this.toast.showToast('订单内容有更新，请核对后再提交');
          return isSame;
        }),
      );
    });
  }

  /** Whether the insurances on offer are known, or the user wants none of them. One may come with the offer. */
  waitForInsurances(
    { askAgain, isKnown, isLoading }: Pick<InsuranceChoice<never>, 'askAgain' | 'isKnown' | 'isLoading'>,
    order: () => unknown,
  ): Observable<boolean> {
    return this.wait({
      isKnown,
      isLoading,
      ask: askAgain,
      order,
      goOnWithout: '暂时无法查询保险，是否不购买保险并继续？',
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
