import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { OrderOperation } from '@app/core/constants';
import { TmcFlightOperationKey } from '@app/core/constants/storage-keys';
import { RouterService } from '@app/core/navigation/router.service';
import { PageDataService } from '@app/core/session/page-data.service';
import type { FlightOperationResult } from '@app/flight/shared/order-records';

/** Opens the result page of a payment. */
@Injectable({ providedIn: 'root' })
export class PaymentResultService {
  private readonly pageData = inject(PageDataService);
  private readonly router = inject(RouterService);

  /** Stores the payment result for the result page and opens it. `path` is relative to the current page. */
  async show(path: string, result: Omit<FlightOperationResult, 'operation'>): Promise<boolean> {
    const record: FlightOperationResult = { operation: OrderOperation.payOrder, ...result };
    await firstValueFrom(this.pageData.set(TmcFlightOperationKey.success, record));
    return this.router.push(path);
  }
}
