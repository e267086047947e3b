import { inject } from '@angular/core';
import { ActivatedRoute, type ActivatedRouteSnapshot } from '@angular/router';
import { type Observable, filter, firstValueFrom, tap } from 'rxjs';
import { RouterService } from '@app/core/navigation/router.service';
import { isSameId } from '@app/core/navigation/same-id';
import { PageDataService } from '@app/core/session/page-data.service';
import { FlightLineConfig } from './flight-line-config';

/**
 * A record that pages store for each other during a refund, change or check-in. In a search, the order is one
 * level deeper.
 */
interface OperationRecord {
  order?: { id: string };
  changeOrderParams?: { order: { id: string } };
}

const orderIdOf = (record?: OperationRecord): string | undefined =>
  (record?.changeOrderParams?.order ?? record?.order)?.id;

/**
 * Whether the record is about the order in the page's address. The address has none if the user came from an
 * order list.
 */
export function isForAddress({ paramMap }: ActivatedRouteSnapshot, record?: OperationRecord): boolean {
  const orderId = orderIdOf(record);
  const inAddress = paramMap.get('orderId');
  return !!orderId && (inAddress === null || isSameId(inAddress, orderId));
}

/**
 * The stored records of a refund, change or check-in: one for each page, always of the latest order. Needs
 * `inject`.
 */
export class OperationRecords {
  private readonly pageData = inject(PageDataService);
  private readonly line = inject(FlightLineConfig);
  private readonly router = inject(RouterService);
  private readonly route = inject(ActivatedRoute).snapshot;

  /** Without a record for this page, emits nothing and opens the page above. */
  get<T extends OperationRecord>(key: string): Observable<T> {
    return this.pageData.get<T>(key).pipe(
      tap(record => isForAddress(this.route, record) || void this.router.navigateBack('', '', true)),
      filter((record): record is T => isForAddress(this.route, record)),
    );
  }

  async forget(orderId: string): Promise<void> {
    const { operationKeys, searchKeys } = this.line;
    for (const key of [...Object.values(operationKeys), ...Object.values(searchKeys)]) {
      const record = await firstValueFrom(this.pageData.get<OperationRecord>(key));
      if (isSameId(orderIdOf(record), orderId)) this.pageData.remove(key);
    }
  }
}
