import { inject } from '@angular/core';
import { firstValueFrom, takeUntil } from 'rxjs';
import { LoadingService, backAllowed } from '@app/core/feedback/loading.service';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { injectDepartures } from '@app/core/navigation/page-watch';
import { ProductPermissionsRankService } from '@app/policy/rank/product-permissions-rank.service';

/**
 * Returns a function that checks whether the user's rank allows hotels. Call it before an old order is booked
 * again, in China or abroad. If the result is false, the user has seen the reason or has left the page.
 */
export function injectHotelRankCheck(): () => Promise<boolean> {
  const logger = getLogger('HotelRankCheck');
  const rank = inject(ProductPermissionsRankService);
  const loading = inject(LoadingService);
  const departures$ = injectDepartures();
  return async () => {
    const isAllowed$ = loading.cover('查询中...', rank.checkProduct('Hotel'), backAllowed);
    try {
      return await firstValueFrom(isAllowed$.pipe(takeUntil(departures$)), { defaultValue: false });
    } catch (error) {
      BusinessErrorHandler.handleError(error, 'checkProduct', logger);
      return false;
    }
  };
}
