import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { FlightOrderDataKeys } from '@app/core/constants/storage-keys';
import { PageDataService } from '@app/core/session/page-data.service';
import { FillOrderLineConfig } from './fill-order-line-config';
import { FlightFillOrderService } from './flight-fill-order.service';
import { FlightLineConfig } from '../../shared/flight-line-config';
import type { FlightListPageData } from '../../shared/flight-records';

/** Business and private trips have different fares: switching the type searches the flights again. */
@Injectable()
export class TravelTypeSwitchService {
  private readonly pageData = inject(PageDataService);
  private readonly line = inject(FlightLineConfig);
  private readonly lineConfig = inject(FillOrderLineConfig);
  private readonly order = inject(FlightFillOrderService);

  async researchFlight(): Promise<void> {
    const isOnBusiness = !this.order.isOnBusiness();
    const search = this.order.search();
    // A replacement flight of an order has no search of its own, so the search form starts a new one.
    if (this.lineConfig.hasList && search) {
      const afresh: FlightListPageData = { ...search, isOnBusiness, tripIndex: 0, flightRoutesInfo: [] };
      await firstValueFrom(this.pageData.set(this.line.outboundListKey, afresh));
      this.lineConfig.searches.resetPageData();
    } else {
      const travelType = isOnBusiness ? 'OnBusiness' : 'OnPrivate';
      await firstValueFrom(this.pageData.set(FlightOrderDataKeys.travelType, travelType));
    }
    await this.lineConfig.backToList();
  }
}
