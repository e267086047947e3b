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

/** Books an order on the credit of the organisation. */
@Injectable({ providedIn: 'root' })
export class CreditPreBilling {
  private readonly http = inject(ApiHttpClient);

  /** Ends without an answer for a product that can't be paid so. */
  preBill({ bizType, orderId, price }: PayingOrder): Observable<unknown> {
    const path = paths[bizType];
    if (!path) return EMPTY;
    const amount = bizType === 'Flight' ? `&payAmount=${price}` : '';
    const url = `/front/v1/${path}?orderId=${encodeURIComponent(orderId)}${amount}`;
    // The pay sheet tells a failure itself.
    return this.http.post(url, undefined, undefined, skipErrorPopup());
  }
}
