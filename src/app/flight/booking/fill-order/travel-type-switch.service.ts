import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { FlightOrderDataKeys } from '@app/core/constants/storage-keys';
import { PageDataService } from '@app/core/session/page-data.service';
import { FillOrderLine } from './fill-order-line';
import { FlightFillOrderService } from './flight-fill-order.service';
import { FlightLine } from '../../shared/flight-line';
import type { FlightListPageData } from '../../shared/flight-records';

/** Fares differ between trips on business and private ones: the flights are searched again for the other kind. */
@Injectable()
export class TravelTypeSwitchService {
  private readonly pageData = inject(PageDataService);
  private readonly line = inject(FlightLine);
  private readonly ways = inject(FillOrderLine);
  private readonly order = inject(FlightFillOrderService);

  async researchFlight(): Promise<void> {
    const isOnBusiness = !this.order.isOnBusiness();
    const search = this.order.search();
    // The last search has nothing to do with a flight in place of an order's: the form starts a new one.
    if (this.ways.hasList && search) {
      const afresh: FlightListPageData = { ...search, isOnBusiness, tripIndex: 0, flightRoutesInfo: [] };
      await firstValueFrom(this.pageData.set(this.line.outboundListKey, afresh));
      this.ways.searches.resetPageData();
    } else {
      const travelType = isOnBusiness ? 'OnBusiness' : 'OnPrivate';
      await firstValueFrom(this.pageData.set(FlightOrderDataKeys.travelType, travelType));
    }
    await this.ways.backToList();
  }
}
