/*
 * Declares the endpoint through which `HomeBannerService` loads the banners, typed as `Banner[]`.
 */
import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { Banner } from './banner';

@Injectable({ providedIn: 'root' })
export class BannerConfigHttpService {
  readonly searchBannerConfig = endpoint<Banner[]>('/front/v1/bannerConfig/searchBannerConfig');
}
