import { Injectable, inject } from '@angular/core';
import { type Observable, map, shareReplay } from 'rxjs';
import { FlightWechatNotificationHttpService } from './flight-wechat-notification-http.service';
import type { WechatNotificationScene } from './records';

export const wechatNotificationAppType = 'MoVariMP';

@Injectable({ providedIn: 'root' })
export class SceneService {
  /**
   * All scenes: the kinds of WeChat messages to which the user can subscribe. They are loaded once, and again
   * only after an error.
   */
  private readonly all$ = inject(FlightWechatNotificationHttpService)
    .getNotificationScenesForBooking(wechatNotificationAppType)
    .pipe(shareReplay(1));

  getScenes$(names: readonly string[]): Observable<(WechatNotificationScene | undefined)[]> {
    return this.all$.pipe(map(all => names.map(name => all.find(scene => scene.name === name))));
  }
}
