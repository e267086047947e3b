import { inject } from '@angular/core';
import { firstValueFrom, map, takeUntil, tap } from 'rxjs';
import { LoadingService, backAllowed } from '@app/core/feedback/loading.service';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { injectNavigationStarts } from '@app/core/navigation/page-watch';
import { ProductPermissionsRankService } from '@app/policy/rank/product-permissions-rank.service';

/**
 * Returns a function that checks whether the user's rank allows hotels in China, or abroad. Call it before an old
 * order is booked again. If the result is false, the user has seen the reason or has left the page.
 */
export function injectHotelRankCheck(product: 'Hotel' | 'IntHotel'): () => Promise<boolean> {
  const logger = getLogger('HotelRankCheck');
  const rank = inject(ProductPermissionsRankService);
  const loading = inject(LoadingService);
  const navigationStarts$ = injectNavigationStarts();
  return async () => {
    // `checkProduct` wouldn't do: it also accepts the other kind of hotels.
    const isAllowed$ = rank.checkBizTypes([product]).pipe(
      map(([isAllowed]) => isAllowed),
      tap(isAllowed => {
        if (!isAllowed) rank.alertRankBizTypesTips(product);
      }),
    );
    try {
      return await firstValueFrom(
        loading.cover('查询中...', isAllowed$, backAllowed).pipe(takeUntil(navigationStarts$)),
        { defaultValue: false },
      );
    } catch (error) {
      BusinessErrorHandler.handleError(error, 'checkBizTypes', logger);
      return false;
    }
  };
}
