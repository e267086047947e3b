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

  /** Stores which messages the user has accepted. Sends nothing for users without a WeChat id. */
  saveSubscribedScenesForBooking(
    request: Pick<SubscribedScenesRequest, 'orderId' | 'scenes'>,
  ): Observable<unknown> {
    return defer(() => this.storage.getWechatUser()).pipe(
      switchMap(openId => {
        const body = { ...request, appType: wechatNotificationAppType };
        return openId ? this.http.saveSubscribedScenesForBooking({ ...body, openId }) : EMPTY;
      }),
      // Errors are ignored: no page waits for the response.
      catchError(() => EMPTY),
    );
  }
}
