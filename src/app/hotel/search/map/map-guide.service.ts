import { Injectable, inject } from '@angular/core';
import { environment } from '@app/core/config/environment';
import { InAppBrowser } from '@app/core/device/in-app-browser';
import { InstalledApps } from '@app/core/device/installed-apps';
import { getLogger } from '@app/core/logging/logger';
import { PlatformService } from '@app/core/navigation/platform.service';

export interface GuidedPlace {
  latitude: number | string;
  longitude: number | string;
  title: string;
  content?: string;
}

/**
 * The URL parameters of a place. Its name is encoded, because it can contain characters that have a meaning
 * in URLs.
 */
export function getLocation({ latitude, longitude, title, content = '' }: GuidedPlace): string {
  const location = [latitude, longitude].map(part => Number(part).toFixed(6)).join();
  return `location=${location}&title=${encodeURIComponent(title)}&content=${encodeURIComponent(content)}`;
}

export const getAppUrl = (place: GuidedPlace): string =>
  `baidumap://map/marker?${getLocation(place)}&src=com.movari.TMC`;

export const getWebUrl = (place: GuidedPlace): string =>
  `${environment.mapWebUrl}/marker?${getLocation(place)}&output=html`;

/** Opens a place in the map app of the phone, or else on the map's website, to navigate there. */
@Injectable({ providedIn: 'root' })
export class MapGuideService {
  private readonly apps = inject(InstalledApps);
  private readonly browser = inject(InAppBrowser);
  private readonly platform = inject(PlatformService);
  private readonly logger = getLogger('MapGuideService');

  async open(place: GuidedPlace): Promise<void> {
    if (await this.checkAvaliable()) this.browser.open(getAppUrl(place), '_system', { location: 'yes' });
    else this.browser.openDocument(getWebUrl(place), place.title);
  }

  private async checkAvaliable(): Promise<boolean> {
    try {
      return await this.apps.has(this.platform.isAndroid() ? 'com.baidu.BaiduMap' : 'baidumap://');
    } catch (error) {
      this.logger.warn('checkAvaliable', error);
      return false;
    }
  }
}
