import { Injectable, inject } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { Subject, distinctUntilChanged, filter, first, map, of, switchMap, timer } from 'rxjs';
import { LoadingService } from '../feedback/loading.service';
import { segmentsOf } from '../navigation/paths';
import { PlatformService } from '../navigation/platform.service';

/** True while a page slides in or out. Ionic blocks taps on it for that time. */
const isSliding = () => !!document.querySelector('.ion-page[style*="pointer-events"]:not(.ion-page-hidden)');

/** Shows the tab bar on the first page of a tab only. */
@Injectable({ providedIn: 'root' })
export class TabService {
  private readonly visible = new Subject<boolean>();

  constructor() {
    const loading = inject(LoadingService);
    const router = inject(Router);
    const { platform } = inject(PlatformService);
    this.visible
      .pipe(
        distinctUntilChanged(),
        // The tab bar hides at once, but shows again only when the page that the user closed has slid away.
        switchMap(visible =>
          visible
            ? timer(500, 50).pipe(
                first(() => !isSliding()),
                map(() => true),
              )
            : of(false),
        ),
      )
      .subscribe(visible => {
        const bar = document.getElementById('myTabBar');
        if (!bar) return;
        const isTall = screen.width === 360 && screen.height === 780;
        bar.style.height = visible ? (isTall ? '64px' : '50px') : '0px';
        bar.style.display = visible ? 'flex' : 'none';
      });
    void platform.ready().then(() => {
      console.log('Core service init');
      router.events.pipe(filter(event => event instanceof NavigationEnd)).subscribe(event => {
        void loading.dismiss();
        this.visible.next(segmentsOf(event.urlAfterRedirects).length < 3);
      });
    });
  }
}
