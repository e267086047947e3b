import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { ApiHttpClient } from '@app/core/http/api-http-client';
import type { Banner } from './banner';

@Injectable({ providedIn: 'root' })
export class BannerConfigHttpService {
  private readonly http = inject(ApiHttpClient);

  searchBannerConfig(body?: unknown): Observable<Banner[]> {
    return this.http.post('/front/v1/bannerConfig/searchBannerConfig', body);
  }
}
