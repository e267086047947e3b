import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { OrderOperation } from '@app/core/constants';
import { TmcFlightOperationKey } from '@app/core/constants/storage-keys';
import { RouterService } from '@app/core/navigation/router.service';
import { PageDataService } from '@app/core/session/page-data.service';
import type { FlightOperationResult } from '@app/flight/shared/order-records';

/** Leads to the page that tells how the payment of an order has ended. */
@Injectable({ providedIn: 'root' })
export class PaymentResultService {
  private readonly pageData = inject(PageDataService);
  private readonly router = inject(RouterService);

  /** `path`: the page below the present one. */
  async show(path: string, result: Omit<FlightOperationResult, 'operation'>): Promise<boolean> {
    const record: FlightOperationResult = { operation: OrderOperation.payOrder, ...result };
    await firstValueFrom(this.pageData.set(TmcFlightOperationKey.success, record));
    return this.router.push(path);
  }
}
