import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { FlightOrderDataKeys } from '@app/core/constants/storage-keys';
import { PageDataService } from '@app/core/session/page-data.service';
import { FillOrderVariant } from './fill-order-variant';
import { FlightFillOrderService } from './flight-fill-order.service';
import { FlightUrlsAndKeys } from '../../shared/flight-urls-and-keys';
import type { FlightListPageData } from '../../shared/flight-records';

/** Switches between business and private trip. Their fares differ, so the flights are searched again. */
@Injectable()
export class TravelTypeSwitchService {
  private readonly pageData = inject(PageDataService);
  private readonly urlsAndKeys = inject(FlightUrlsAndKeys);
  private readonly fillOrderVariant = inject(FillOrderVariant);
  private readonly bookingForm = inject(FlightFillOrderService);

  async researchFlight(): Promise<void> {
    const isOnBusiness = !this.bookingForm.isOnBusiness();
    const search = this.bookingForm.search();
    // The flight list repeats the search with the other travel type. If an order page has opened this booking
    // form, there is no flight list: `backToList` then opens the search form.
    if (this.fillOrderVariant.hasList && search) {
      const afresh: FlightListPageData = { ...search, isOnBusiness, tripIndex: 0, flightRoutesInfo: [] };
      await firstValueFrom(this.pageData.set(this.urlsAndKeys.outboundListKey, afresh));
      this.fillOrderVariant.searches.resetPageData();
    } else {
      const travelType = isOnBusiness ? 'OnBusiness' : 'OnPrivate';
      await firstValueFrom(this.pageData.set(FlightOrderDataKeys.travelType, travelType));
    }
    await this.fillOrderVariant.backToList();
  }
}
