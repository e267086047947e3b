import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { TravelType } from '@app/core/constants';
import { FlightOrderDataKeys } from '@app/core/constants/storage-keys';
import { PageDataService } from '@app/core/session/page-data.service';
import { FillOrderLine } from './fill-order-line';
import { FlightFillOrderService } from './flight-fill-order.service';
import { FlightLine } from '../../shared/flight-line';
import type { FlightListPageData, FlightSearchContext } from '../../shared/flight-records';

/** The search forms of the lines leave different records. */
const withTravelType = (search: FlightSearchContext | FlightListPageData, travelType: TravelType) =>
  'travelType' in search
    ? { ...search, travelType }
    : { ...search, isOnBusiness: travelType === 'OnBusiness' };

/** Fares differ between trips on business and private ones: the flights are searched again for the other kind. */
@Injectable()
export class TravelTypeSwitchService {
  private readonly pageData = inject(PageDataService);
  private readonly line = inject(FlightLine);
  private readonly ways = inject(FillOrderLine);
  private readonly order = inject(FlightFillOrderService);

  async researchFlight(): Promise<void> {
    const travelType = this.order.isOnBusiness() ? 'OnPrivate' : 'OnBusiness';
    // The last search has nothing to do with a flight in place of an order's: the form starts a new one.
    if (this.ways.hasList) await this.changeSearch(travelType);
    else await firstValueFrom(this.pageData.set(FlightOrderDataKeys.travelType, travelType));
    await this.ways.backToList();
  }

  private async changeSearch(travelType: TravelType): Promise<void> {
    const key = this.line.outboundListKey;
    const search = await firstValueFrom(this.pageData.get<FlightSearchContext | FlightListPageData>(key));
    if (!search) return;
    await firstValueFrom(this.pageData.set(key, withTravelType(search, travelType)));
    this.ways.searches.resetPageData();
  }
}
