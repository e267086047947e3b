/*
 * Fetches the gateway's markup, takes the script's URL from it and passes that URL to `BaiduMap`.
 * Both ways to start this share `load`; they differ in the number of retries and in who receives
 * the final error.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, retry, tap } from 'rxjs';
import { CommonHttpService } from '../common/common-http.service';
import { BaiduMap } from '../device/baidu-map';
import { getLogger } from '../logging/logger';
import { mapScriptAddress } from './map-script-address';

/** Loads the map script. Only the gateway knows its address. */
@Injectable({ providedIn: 'root' })
export class MapLoadService {
  private readonly commonHttp = inject(CommonHttpService);
  private readonly map = inject(BaiduMap);
  private readonly logger = getLogger('MapLoadService');

  loadMapScript(): void {
    this.load(10).subscribe({
      error: (error: unknown) => this.logger.warn('地图插件加载失败:', error),
    });
  }

  /**
   * The caller has to subscribe, since `handleResult` runs as part of the stream, and gets the
   * error after three failed retries.
   */
  h5LoadMapScript(): Observable<string> {
    return this.load(3);
  }

  /**
   * Does nothing if the markup holds no usable URL or the map API already exists.
   */
  handleResult(markup: string): void {
    const address = mapScriptAddress(markup);
    if (address && !this.map.api) this.map.load(address);
  }

  private load(retries: number): Observable<string> {
    return this.commonHttp.getBaiduMapInitScript().pipe(
      retry(retries),
      tap(markup => this.handleResult(markup)),
    );
  }
}
