import { Injectable, inject } from '@angular/core';
import { OrderCentreService } from '@app/booking/order-centre.service';
import { RouterService } from '@app/core/navigation/router.service';
import { StorageService } from '@app/core/session/storage.service';
import { TrainBookingHelper } from '@app/shared/format/train-booking-helper';
import type { TrainOrderRoute } from '../order-records';

/** Opens the pages that several pages of an order link to. */
@Injectable({ providedIn: 'root' })
export class TrainPagesService {
  private readonly router = inject(RouterService);
  private readonly storage = inject(StorageService);
  private readonly centre = inject(OrderCentreService);

  orderUrlOf(orderId: string): Promise<string> {
    return this.centre.urlOf('train-detail', orderId);
  }

  /** Goes back to the order, or opens it as the first page if it isn't in the page history. */
  async showOrder(orderId: string): Promise<boolean> {
    return this.router.backToOrder(await this.orderUrlOf(orderId));
  }

  /** Set `isBeside` on a page that is itself a child of the order, such as the pay page. */
  showStops(route: TrainOrderRoute, isBeside = false): Promise<boolean> {
    const queryParams = { ...TrainBookingHelper.prepareStopQueryParamsInDetail(route) };
    return this.router.push('train-stops', { queryParams }, isBeside);
  }

  /** Stores a record for the page that it opens. */
  async open(path: string, key: string, record: unknown, isBeside = false): Promise<boolean> {
    await this.storage.saveValue(key, record);
    return this.router.push(path, undefined, isBeside);
  }
}
