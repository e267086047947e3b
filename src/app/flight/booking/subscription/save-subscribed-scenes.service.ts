import { Injectable, inject } from '@angular/core';
import { EMPTY, type Observable, catchError, defer, switchMap } from 'rxjs';
import { StorageService } from '@app/core/session/storage.service';
import { FlightWechatNotificationHttpService } from './flight-wechat-notification-http.service';
import type { SubscribedScenesRequest } from './records';
import { wechatNotificationAppType } from './scene.service';

@Injectable({ providedIn: 'root' })
export class SaveSubscribedScenesService {
  private readonly http = inject(FlightWechatNotificationHttpService);
  private readonly storage = inject(StorageService);

  /** Saves which types of WeChat messages the user has accepted. Without a WeChat id, no request is sent. */
  saveSubscribedScenesForBooking(
    request: Pick<SubscribedScenesRequest, 'orderId' | 'scenes'>,
  ): Observable<unknown> {
    return defer(() => this.storage.getWechatOpenId()).pipe(
      switchMap(openId => {
        const body = { ...request, appType: wechatNotificationAppType };
        return openId ? this.http.saveSubscribedScenesForBooking({ ...body, openId }) : EMPTY;
      }),
      // Errors are ignored: no page waits for the response.
      catchError(() => EMPTY),
    );
  }
}
