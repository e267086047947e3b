import { Injectable, inject } from '@angular/core';
import { OrderCentreService } from '@app/booking/order-centre.service';
import { RouterService } from '@app/core/navigation/router.service';
import { StorageService } from '@app/core/session/storage.service';
import { TrainBookingHelper } from '@app/shared/format/train-booking-helper';
import type { TrainOrderRoute } from '../order-records';

/**
 * Opens the pages of a train order, such as its detail page, the stops of the train and the list of fees.
 * Used by all pages of the order that have a link to one of these.
 */
@Injectable({ providedIn: 'root' })
export class TrainPagesService {
  private readonly router = inject(RouterService);
  private readonly storage = inject(StorageService);
  private readonly centre = inject(OrderCentreService);

  orderUrlOf(orderId: string): Promise<string> {
    return this.centre.urlOf('train-detail', orderId);
  }

  /**
   * Goes back from a page of the order, such as the refund page, to the order's detail page. From any other
   * page, the detail page replaces all open pages.
   */
  async showOrder(orderId: string): Promise<boolean> {
    return this.router.backToOrder(await this.orderUrlOf(orderId));
  }

  /**
   * Opens the page with all stops of the train: adds "train-stops" to the current URL. On a page below the
   * order's detail page, such as ".../train-detail/7/pay", `isBeside` must be true: "train-stops" then
   * replaces the last part of the URL.
   */
  showStops(route: TrainOrderRoute, isBeside = false): Promise<boolean> {
    const queryParams = { ...TrainBookingHelper.prepareStopQueryParamsInDetail(route) };
    return this.router.push('train-stops', { queryParams }, isBeside);
  }

  /**
   * Opens another page of the order: adds `path` to the current URL, or replaces the last part of the URL if
   * `isBeside` is true. The new page reads `record` from the device's storage under `key`.
   */
  async open(path: string, key: string, record: unknown, isBeside = false): Promise<boolean> {
    await this.storage.saveValue(key, record);
    return this.router.push(path, undefined, isBeside);
  }
}
