import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { LoadingService } from '@app/core/feedback/loading.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { protocolsOf } from '../../booking/fill-order/booking-request';
import { FillOrderPassengers } from '../../booking/fill-order/fill-order-passengers';
import { WhitelistService } from '../../booking/whitelist.service';
import type { FlightRouteInfo } from '../../shared/flight-records';
import { confirmNoReceipt } from '../../shared/purchase-external-confirm/confirm-no-receipt';

/**
 * Before the user switches to a cheaper flight, checks whether all passengers may use its fare: their company
 * may have agreed it with the airline for some employees only. If the fare comes without an itinerary receipt
 * (行程单), the user has to accept that.
 */
@Injectable() // provided by the page
export class OfferTermsService {
  private readonly passengers = inject(FillOrderPassengers);
  private readonly whitelist = inject(WhitelistService);
  private readonly windows = inject(PopWindowService);
  private readonly loading = inject(LoadingService);
  private readonly alert = inject(AlertService);

  /**
   * Returns whether the passengers may use the fare of this flight and the user accepts its terms. The caller
   * has opened a loading overlay: it closes while the user is asked, and opens again with the text `message`.
   */
  async areMet(trip: FlightRouteInfo, message: string): Promise<boolean> {
    if (!(await this.isCovered(trip))) return false;
    if (!trip.bunk.purchaseFromExternal) return true;
    await this.loading.dismiss();
    if (!(await confirmNoReceipt(this.windows, trip.bunk, false))) return false;
    await this.loading.show({ message });
    return true;
  }

  /**
   * Whether all passengers may use the fare of `trip`, the cheaper flight that the app offers in place of the
   * chosen one. Their company may have agreed this fare with the airline for some employees only.
   */
  private async isCovered(trip: FlightRouteInfo): Promise<boolean> {
    const protocols = protocolsOf([trip]);
    if (!protocols.length) return true;
    const people = this.passengers.selectedPassengers();
    const { matched, passengers = [] } = await firstValueFrom(
      this.whitelist.checkTravellersInWhiteList(people, protocols),
    );
    if (matched) return true;
    const names = (passengers ?? []).filter(one => !one.matched).map(({ name }) => name);
    const message = `${names.join('、') || '有乘机人'}无法预订协议价机票，行程保持不变`;
    await this.alert.showAlertWithSingleButton({ message: escapeHtml(message) });
    return false;
  }
}
