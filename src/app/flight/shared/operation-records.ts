import { inject } from '@angular/core';
import { ActivatedRoute, type ActivatedRouteSnapshot } from '@angular/router';
import { type Observable, filter, firstValueFrom, tap } from 'rxjs';
import { RouterService } from '@app/core/navigation/router.service';
import { isSameId } from '@app/core/navigation/same-id';
import { PageDataService } from '@app/core/session/page-data.service';
import { FlightLineConfig } from './flight-line-config';

/** What pages keep for each other during a refund, a change or a check-in; in a search it lies one level deeper. */
interface OperationRecord {
  order?: { id: string };
  changeOrderParams?: { order: { id: string } };
}

const orderIdOf = (record?: OperationRecord): string | undefined =>
  (record?.changeOrderParams?.order ?? record?.order)?.id;

/** A page acts on the order in its address; none stands there where a list of orders has led to it. */
export function isForAddress({ paramMap }: ActivatedRouteSnapshot, record?: OperationRecord): boolean {
  const orderId = orderIdOf(record);
  const inAddress = paramMap.get('orderId');
  return !!orderId && (inAddress === null || isSameId(inAddress, orderId));
}

/**
 * The records of a refund, a change or a check-in: one for each page, of whichever order came last.
 * Needs `inject`.
 */
export class OperationRecords {
  private readonly pageData = inject(PageDataService);
  private readonly line = inject(FlightLineConfig);
  private readonly router = inject(RouterService);
  private readonly route = inject(ActivatedRoute).snapshot;

  /** Without a record for this page there is no value: the page above opens. */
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
