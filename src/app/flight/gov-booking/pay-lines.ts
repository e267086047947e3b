/*
 * Sets how the payment of flight orders behaves for government users, with one class for business
 * trips and one for private trips and the order list. Both take the pay mode from the same
 * service.
 */
import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { PassengerType, type PayMode } from '@app/core/constants';
import { FlightPayLineConfig } from '../booking/pay/flight-pay-line-config';
import type { FlightOrderDetail } from '../shared/order-records';
import { FlightPayService } from './flight-pay.service';

@Injectable()
abstract class GovFlightPayLineConfig extends FlightPayLineConfig {
  private readonly modes = inject(FlightPayService);

  payMode(order: FlightOrderDetail): Observable<PayMode> {
    return this.modes.getCurrentPayMode(order);
  }
}

/** Government users on business. */
@Injectable()
export class GpFlightPayLineConfig extends GovFlightPayLineConfig {
  /**
   * An infant switches the price check off even where the general rule asks for it: an order for
   * one adult and one infant gives false.
   */
  override needsPriceCheck(order: FlightOrderDetail): boolean {
    const hasInfant = order.passengers.some(({ passengerType }) => passengerType === PassengerType.Infant);
    return super.needsPriceCheck(order) && !hasInfant;
  }
}

/** Government users on private trips, and every order that a government user pays from the order list. */
@Injectable()
export class GpSkFlightPayLineConfig extends GovFlightPayLineConfig {
  /**
   * These values apply to business orders too when they are paid from the order list.
   */
  override readonly followFor = 60_000;
  override readonly showAfter = 3000;
  override readonly showsIdentity = true;
  override readonly tellsRefusal = false;
}
