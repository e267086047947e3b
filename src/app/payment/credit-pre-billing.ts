import { Injectable, inject } from '@angular/core';
import { EMPTY, type Observable } from 'rxjs';
import type { ProductType } from '@app/core/constants';
import { ApiHttpClient } from '@app/core/http/api-http-client';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import type { PayingOrder } from './records';

const paths: Partial<Record<ProductType, string>> = {
  Flight: 'flight/orderPrebilling',
  Train: 'train/preBill',
  Hotel: 'hotel/preBill',
  IntHotel: 'intHotel/preBill',
  IntFlight: 'intFlight/orderProcess/orderPrebilling',
};

/** Charges an order to the organisation's credit. */
@Injectable({ providedIn: 'root' })
export class CreditPreBilling {
  private readonly http = inject(ApiHttpClient);

  /**
   * Pays the order with the organisation's credit. Emits nothing for products that can't be paid in this way,
   * such as visas.
   */
  preBill({ bizType, orderId, price }: PayingOrder): Observable<unknown> {
    const path = paths[bizType];
    if (!path) return EMPTY;
    const amount = bizType === 'Flight' ? `&payAmount=${price}` : '';
    const url = `/front/v1/${path}?orderId=${encodeURIComponent(orderId)}${amount}`;
    // The pay sheet shows the error itself.
    return this.http.post(url, undefined, undefined, skipErrorPopup('all'));
  }
}
