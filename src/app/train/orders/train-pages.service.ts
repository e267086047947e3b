import { Injectable, inject } from '@angular/core';
import { OrderCentreService } from '@app/booking/order-centre.service';
import { RouterService } from '@app/core/navigation/router.service';
import { StorageService } from '@app/core/session/storage.service';
import { TrainBookingHelper } from '@app/shared/format/train-booking-helper';
import type { TrainOrderRoute } from '../order-records';

/** Opens pages that several pages of a train order link to. */
@Injectable({ providedIn: 'root' })
export class TrainPagesService {
  private readonly router = inject(RouterService);
  private readonly storage = inject(StorageService);
  private readonly centre = inject(OrderCentreService);

  orderUrlOf(orderId: string): Promise<string> {
    return this.centre.urlOf('train-detail', orderId);
  }

  /** Goes back to the order's detail page. If it isn't in the page history, opens it as the first page. */
  async showOrder(orderId: string): Promise<boolean> {
    return this.router.backToOrder(await this.orderUrlOf(orderId));
  }

  /**
   * Opens the page with all stops of the train. Its route is a child of the order's detail page. `isBeside`
   * must be true if the current page is such a child itself, for example the pay page.
   */
  showStops(route: TrainOrderRoute, isBeside = false): Promise<boolean> {
    const queryParams = { ...TrainBookingHelper.prepareStopQueryParamsInDetail(route) };
    return this.router.push('train-stops', { queryParams }, isBeside);
  }

  /**
   * Opens another page of the order, which reads `record` from the device's storage under `key`. `isBeside`
   * must be true if the current page is a child of the order's detail page.
   */
  async open(path: string, key: string, record: unknown, isBeside = false): Promise<boolean> {
    await this.storage.saveValue(key, record);
    return this.router.push(path, undefined, isBeside);
  }
}
