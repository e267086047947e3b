import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { PageDataService } from '@app/core/session/page-data.service';
import { FillOrderLine } from './fill-order-line';
import { FlightLine } from '../../shared/flight-line';
import type { FlightListPageData, FlightSearchContext } from '../../shared/flight-records';

/** The search forms of the lines leave different records. */
const withOtherTravelType = (search: FlightSearchContext | FlightListPageData) =>
  'travelType' in search
    ? { ...search, travelType: search.travelType === 'OnBusiness' ? 'OnPrivate' : 'OnBusiness' }
    : { ...search, isOnBusiness: !search.isOnBusiness };

/** Fares differ between trips on business and private ones: the list searches again for the other kind. */
@Injectable()
export class TravelTypeSwitchService {
  private readonly pageData = inject(PageDataService);
  private readonly line = inject(FlightLine);
  private readonly ways = inject(FillOrderLine);

  async researchFlight(): Promise<void> {
    const key = this.line.outboundListKey;
    const search = await firstValueFrom(this.pageData.get<FlightSearchContext | FlightListPageData>(key));
    if (search) {
      await firstValueFrom(this.pageData.set(key, withOtherTravelType(search)));
      this.ways.searches.resetPageData();
    }
    await this.ways.backToList();
  }
}
