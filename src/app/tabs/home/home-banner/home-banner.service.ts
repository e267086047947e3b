import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { escapeHtml } from '@app/core/feedback/escape-html';
import type { Banner } from './banner';
import { BannerConfigHttpService } from './banner-config-http.service';

@Injectable()
export class HomeBannerService {
  private readonly http = inject(BannerConfigHttpService);

  getBanner(): Observable<Banner[]> {
    return this.http.searchBannerConfig();
  }

  /**
   * Makes banners open a WeChat mini program. Only WeChat's own element `wx-open-launch-weapp` can do that,
   * so it is laid over the picture of the banner.
   */
  setupWxConfig(banners: readonly Banner[]): void {
    banners.forEach((banner, index) => {
      const layer = banner.bannerJumpType === 'MiniProgram' && document.querySelector(`.wx-div-${index}`);
      if (!layer) return;
      // WeChat's element finds a page only if its path ends in ".html".
      const page = banner.jumpUrl?.replace(/^([^?]+?)(\.html)?(?=\?|$)/, '$1.html');
      const [username, path, picture] = [banner.appId, page, banner.imageUrl].map(value =>
        escapeHtml(value ?? ''),
      );
      layer.innerHTML = `<wx-open-launch-weapp id="launch-btn" username="${username}" path="${path}">
        <script type="text/wxtag-template">
          <button style="width: 100%; height: 220px; padding: 0; border: 0">
            <img src="${picture}" style="width: 100%; height: 220px; object-fit: cover">
          </button>
        </script>
      </wx-open-launch-weapp>`;
    });
  }
}
