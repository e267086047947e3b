/*
 * Sends the gateway requests about WeChat messages for bookings: one loads the message types for
 * an `appType`, the other saves those accepted for an order.
 */
import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiHttpClient } from '@app/core/http/api-http-client';
import { endpoint } from '@app/core/http/endpoint';
import type { SubscribedScenesRequest, WechatNotificationScene } from './records';

const base = '/front/v1/flight/notification/wechat/';

@Injectable({ providedIn: 'root' })
export class FlightWechatNotificationHttpService {
  private readonly http = inject(ApiHttpClient);
  readonly saveSubscribedScenesForBooking = endpoint<unknown, SubscribedScenesRequest>(
    `${base}saveSubscribedScenesForBooking`,
  );

  getNotificationScenesForBooking(appType: string): Observable<WechatNotificationScene[]> {
    // Encoding keeps the value a single parameter: "a&b" is sent as "a%26b".
    return this.http.get(`${base}getNotificationScenesForBooking?appType=${encodeURIComponent(appType)}`);
  }
}
