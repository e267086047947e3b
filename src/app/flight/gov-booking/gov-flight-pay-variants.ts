import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { PassengerType, type PayMode } from '@app/core/constants';
import { FlightPayVariant } from '../booking/pay/flight-pay-variant';
import type { FlightOrderDetail } from '../shared/order-records';
import { FlightPayService } from './flight-pay.service';

@Injectable()
abstract class GovFlightPayVariant extends FlightPayVariant {
  private readonly modes = inject(FlightPayService);

  payMode(order: FlightOrderDetail): Observable<PayMode> {
    return this.modes.getCurrentPayMode(order);
  }
}

/** Settings of the pay page for business trips of government users. */
@Injectable()
export class GpFlightPayVariant extends GovFlightPayVariant {
  override needsPriceCheck(order: FlightOrderDetail): boolean {
    const hasInfant = order.passengers.some(({ passengerType }) => passengerType === PassengerType.Infant);
    return super.needsPriceCheck(order) && !hasInfant;
  }
}

/**
 * Settings of the pay page for private trips of government users. Orders that these users pay later, from the
 * order list, have the same settings, even if they are business trips.
 */
@Injectable()
export class GpSkFlightPayVariant extends GovFlightPayVariant {
  override readonly resultPollingMs = 60_000;
  override readonly firstShowDelayMs = 3000;
  override readonly showsIdentity = true;
  override readonly showsCreditPaymentError = false;
}
