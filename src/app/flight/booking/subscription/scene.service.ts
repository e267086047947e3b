import { Injectable, inject } from '@angular/core';
import { type Observable, map, shareReplay } from 'rxjs';
import { FlightWechatNotificationHttpService } from './flight-wechat-notification-http.service';
import type { WechatNotificationScene } from './records';

export const wechatNotificationAppType = 'MoVariMP';

@Injectable({ providedIn: 'root' })
export class SceneService {
  /** Asked for once; only a failed question is asked again. */
  private readonly all$ = inject(FlightWechatNotificationHttpService)
    .getNotificationScenesForBooking(wechatNotificationAppType)
    .pipe(shareReplay(1));

  /** In the order of the names; an unknown one has no scene. */
  getScenes$(names: readonly string[]): Observable<(WechatNotificationScene | undefined)[]> {
    return this.all$.pipe(map(all => names.map(name => all.find(scene => scene.name === name))));
  }
}
