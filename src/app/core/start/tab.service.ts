import { Injectable, inject } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import {
  BehaviorSubject,
  Subject,
  delay,
  distinctUntilChanged,
  filter,
  first,
  fromEvent,
  map,
  merge,
  of,
  switchMap,
  timer,
} from 'rxjs';
import { LoadingService } from '../feedback/loading.service';
import { segmentsOf } from '../navigation/paths';
import { PlatformService } from '../navigation/platform.service';

/** True while a page slides in or out. Ionic blocks taps on it for that time. */
const isSliding = () => !!document.querySelector('.ion-page[style*="pointer-events"]:not(.ion-page-hidden)');

/**
 * Emits once no page slides any more. Ionic reports that with `ionViewDidEnter`, and lets the page take taps
 * right after it: the tab bar must be back by then. The timer is for navigations without such an event.
 */
const slidAway = () =>
  merge(fromEvent(document, 'ionViewDidEnter', { capture: true }).pipe(delay(0)), timer(500, 50)).pipe(
    first(() => !isSliding()),
  );

/** Shows the tab bar on the first page of a tab only. */
@Injectable({ providedIn: 'root' })
export class TabService {
  private readonly visible = new Subject<boolean>();
  private readonly isShown = new BehaviorSubject(true);

  /** Emits when the tab bar hides. New subscribers get a value at once if it is hidden already. */
  readonly barHidden$ = this.isShown.pipe(filter(isShown => !isShown));
  /** Emits when the tab bar appears. New subscribers get a value at once if it can be seen already. */
  readonly barShown$ = this.isShown.pipe(filter(isShown => isShown));

  constructor() {
    const loading = inject(LoadingService);
    const router = inject(Router);
    const { platform } = inject(PlatformService);
    this.visible
      .pipe(
        distinctUntilChanged(),
        // The tab bar hides at once, but shows again only when the page that the user closed has slid away.
        switchMap(visible => (visible ? slidAway().pipe(map(() => true)) : of(false))),
      )
      .subscribe(visible => {
        this.isShown.next(visible);
        const bar = document.getElementById('myTabBar');
        if (bar) bar.style.display = visible ? 'flex' : 'none';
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
