/*
 * Shows the banners of the home page and turns them every 2.5 seconds. Each user record, at most
 * one per second, starts a load whose result goes to `show`, which replaces the slides and returns
 * to the first. Inside WeChat, `show` also has the mini program elements laid over the new slides.
 */
import {
  Component,
  DestroyRef,
  ElementRef,
  Injector,
  afterNextRender,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { EMPTY, catchError, interval, switchMap, throttleTime } from 'rxjs';
import { InAppBrowser } from '@app/core/device/in-app-browser';
import { getLogger } from '@app/core/logging/logger';
import { PlatformService } from '@app/core/navigation/platform.service';
import { AuthService } from '@app/core/session/auth.service';
import { WechatJsSdkService } from '@app/core/wechat/wechat-js-sdk.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { ActiveSlideDirective } from '../active-slide.directive';
import type { Banner } from './banner';
import { HomeBannerService } from './home-banner.service';

/**
 * On show before the first answer, and again when an answer has no banners. It has no `jumpUrl`,
 * so `open` ignores a tap on it.
 */
const shipped: Banner = { imageUrl: 'assets/imgs/banner/home.png', bannerJumpType: 'None' };

@Component({
  selector: 'app-home-banner',
  imports: [ActiveSlideDirective, ThrottleClickDirective],
  templateUrl: './home-banner.component.html',
  styleUrl: './home-banner.component.scss',
  providers: [HomeBannerService],
})
export class HomeBannerComponent {
  private readonly service = inject(HomeBannerService);
  private readonly wechat = inject(WechatJsSdkService);
  private readonly browser = inject(InAppBrowser);
  private readonly injector = inject(Injector);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly slides = viewChild(ActiveSlideDirective);
  private readonly logger = getLogger('HomeBannerComponent');

  protected readonly isInWechat = inject(PlatformService).isInWechat;
  protected readonly banners = signal<Banner[]>([shipped]);
  protected readonly active = signal(0);
  protected readonly isTouched = signal(false);

  constructor() {
    if (this.isInWechat) this.wechat.config();
    inject(AuthService)
      .loginUserInfo.pipe(
        throttleTime(1000),
        switchMap(() =>
          this.service.getBanner().pipe(
            catchError((error: unknown) => {
              // Only this request ends, so the present banners stay and the next user record can
              // load again.
              this.logger.warn('getBanners', error);
              return EMPTY;
            }),
          ),
        ),
        takeUntilDestroyed(),
      )
      .subscribe(banners => this.show(banners?.length ? banners : [shipped]));
    const turning = interval(2500).subscribe(() => this.turn());
    inject(DestroyRef).onDestroy(() => turning.unsubscribe());
  }

  protected open(banner: Banner): void {
    if (!banner.jumpUrl) return;
    if (banner.bannerJumpType === 'MiniProgram') {
      void this.wechat.openMiniProgram(banner.appId ?? '', banner.jumpUrl);
    } else {
      this.browser.openPage(banner.jumpUrl);
    }
  }

  private show(banners: Banner[]): void {
    this.banners.set(banners);
    // The old index may lie beyond the end of a shorter list.
    this.slides()?.show(0);
    if (this.isInWechat) {
      // `setupWxConfig` looks up the `.wx-div-` elements in the document, so it has to wait until
      // the new banners are rendered. The injector is passed because `show` runs in a
      // subscription, outside an injection context.
      afterNextRender(() => this.service.setupWxConfig(banners), { injector: this.injector });
    }
  }

  private turn(): void {
    const count = this.banners().length;
    // The width is 0 while the element or a page around it has `display: none`.
    const isSeen = !document.hidden && this.host.offsetWidth > 0;
    const isCalm = matchMedia('(prefers-reduced-motion: reduce)').matches;
    // Wraps round at the end: with 3 banners, index 2 is followed by (2 + 1) % 3 = 0.
    if (count > 1 && isSeen && !isCalm && !this.isTouched()) this.slides()?.show((this.active() + 1) % count);
  }
}
