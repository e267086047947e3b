import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { PageDataService } from '@app/core/session/page-data.service';
import { FillOrderLine } from '../../shared/fill-order/fill-order-line';
import { FlightLine } from '../../shared/flight-line';
import type { FlightSearchContext } from '../../shared/flight-records';
import { TmcFlightSearchService } from '../../shared/flight-search-data.service';

/** Fares differ between trips on business and private ones: the list searches again for the other kind. */
@Injectable()
export class TravelTypeSwitchService {
  private readonly pageData = inject(PageDataService);
  private readonly line = inject(FlightLine);
  private readonly ways = inject(FillOrderLine);
  private readonly searches = inject(TmcFlightSearchService);

  async researchFlight(): Promise<void> {
    const key = this.line.outboundListKey;
    const search = await firstValueFrom(this.pageData.get<FlightSearchContext>(key));
    if (search) {
      const travelType = search.travelType === 'OnBusiness' ? 'OnPrivate' : 'OnBusiness';
      await firstValueFrom(this.pageData.set(key, { ...search, travelType }), { defaultValue: undefined });
      this.searches.resetPageData();
    }
    await this.ways.backToList();
  }
}
