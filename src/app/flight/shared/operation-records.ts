import { inject } from '@angular/core';
import { ActivatedRoute, type ActivatedRouteSnapshot } from '@angular/router';
import { type Observable, filter, firstValueFrom, tap } from 'rxjs';
import { RouterService } from '@app/core/navigation/router.service';
import { isSameId } from '@app/core/navigation/same-id';
import { PageDataService } from '@app/core/session/page-data.service';
import { FlightUrlsAndKeys } from './flight-urls-and-keys';

/**
 * A record that one page stores for the next during a refund, change or check-in. It contains the order in
 * `order`, or in `changeOrderParams` if the pages of a flight search have stored it.
 */
interface OperationRecord {
  order?: { id: string };
  changeOrderParams?: { order: { id: string } };
}

const orderIdOf = (record?: OperationRecord): string | undefined =>
  (record?.changeOrderParams?.order ?? record?.order)?.id;

/**
 * Whether the record is about the order in the page's URL. If the user came from an order list, the URL
 * contains no order id. Every record with an order is then accepted.
 */
export function isForUrl({ paramMap }: ActivatedRouteSnapshot, record?: OperationRecord): boolean {
  const orderId = orderIdOf(record);
  const idInUrl = paramMap.get('orderId');
  return !!orderId && (idInUrl === null || isSameId(idInUrl, orderId));
}

/**
 * Reads and removes the records that pages store for each other during a refund, change or check-in. Each
 * page has one record, which the next refund, change or check-in overwrites. Must be created in an injection
 * context.
 */
export class OperationRecords {
  private readonly pageData = inject(PageDataService);
  private readonly urlsAndKeys = inject(FlightUrlsAndKeys);
  private readonly router = inject(RouterService);
  private readonly route = inject(ActivatedRoute).snapshot;

  /**
   * Emits the stored record for this page. If there is none, or it is about another order, goes back to the
   * parent page.
   */
  get<T extends OperationRecord>(key: string): Observable<T> {
    return this.pageData.get<T>(key).pipe(
      tap(record => isForUrl(this.route, record) || void this.router.navigateBack('', '', true)),
      filter((record): record is T => isForUrl(this.route, record)),
    );
  }

  async forget(orderId: string): Promise<void> {
    const { operationKeys, searchKeys } = this.urlsAndKeys;
    for (const key of [...Object.values(operationKeys), ...Object.values(searchKeys)]) {
      const record = await firstValueFrom(this.pageData.get<OperationRecord>(key));
      if (isSameId(orderIdOf(record), orderId)) this.pageData.remove(key);
    }
  }
}
