import { Injectable, inject } from '@angular/core';
import { type Observable, map, shareReplay } from 'rxjs';
import { FlightWechatNotificationHttpService } from './flight-wechat-notification-http.service';
import type { WechatNotificationScene } from './records';

export const wechatNotificationAppType = 'MoVariMP';

@Injectable({ providedIn: 'root' })
export class SceneService {
  /** Loaded once; only after an error the next call loads it again. */
  private readonly all$ = inject(FlightWechatNotificationHttpService)
    .getNotificationScenesForBooking(wechatNotificationAppType)
    .pipe(shareReplay(1));

  /** Returns the scenes in the order of the names, and `undefined` for an unknown name. */
  getScenes$(names: readonly string[]): Observable<(WechatNotificationScene | undefined)[]> {
    return this.all$.pipe(map(all => names.map(name => all.find(scene => scene.name === name))));
  }
}
