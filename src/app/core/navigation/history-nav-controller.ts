import { Location } from '@angular/common';
import { Injectable, inject } from '@angular/core';
import {
  NavigationCancel,
  NavigationEnd,
  NavigationError,
  NavigationSkipped,
  NavigationStart,
  Router,
  UrlSerializer,
} from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { Platform } from '@ionic/angular/platform';
import { filter, firstValueFrom } from 'rxjs';

type Target = Parameters<NavController['navigateBack']>[0];
type NavigationOptions = NonNullable<Parameters<NavController['navigateBack']>[1]>;

interface Visit {
  /** The navigation that the browser's history names for the page. */
  id: number;
  url: string;
}

/**
 * Goes back through the browser's own history where the page is in it. The framework would add the page
 * once more, and the back button of the browser would then lead forward again, into the page just closed.
 */
@Injectable()
export class HistoryNavController extends NavController {
  private readonly angularRouter = inject(Router);
  private readonly urls = inject(UrlSerializer);
  private readonly visits: Visit[] = [];
  private current = -1;

  constructor() {
    super(inject(Platform), inject(Location), inject(UrlSerializer), inject(Router));
    let restored: number | undefined;
    this.angularRouter.events.subscribe(event => {
      if (event instanceof NavigationStart) restored = event.restoredState?.navigationId;
      if (event instanceof NavigationEnd) this.note(event, restored);
    });
  }

  override async navigateBack(url: Target, options: NavigationOptions = {}): Promise<boolean> {
    const steps = typeof url === 'string' ? this.stepsTo(this.addressOf(url, options)) : 0;
    if (!steps) return super.navigateBack(url, options);
    this.setDirection('back', options.animated, options.animationDirection, options.animation);
    const end = firstValueFrom(
      this.angularRouter.events.pipe(
        filter(
          event =>
            event instanceof NavigationEnd ||
            event instanceof NavigationCancel ||
            event instanceof NavigationError ||
            event instanceof NavigationSkipped,
        ),
      ),
    );
    history.go(-steps);
    return (await end) instanceof NavigationEnd;
  }

  private note({ id, urlAfterRedirects: url }: NavigationEnd, restored?: number): void {
    const known = restored === undefined ? -1 : this.visits.findIndex(visit => visit.id === restored);
    if (known >= 0) {
      this.current = known;
    } else if (url !== this.visits[this.current]?.url && !this.isReplacing()) {
      this.current++;
      this.visits.length = this.current;
    }
    this.visits[Math.max(this.current, 0)] = { id, url };
  }

  private isReplacing(): boolean {
    return !!this.angularRouter.getCurrentNavigation()?.extras.replaceUrl;
  }

  private addressOf(url: string, { queryParams, fragment }: NavigationOptions): string {
    const tree = this.urls.parse(url);
    if (queryParams) tree.queryParams = queryParams;
    if (fragment) tree.fragment = fragment;
    return this.urls.serialize(tree);
  }

  private stepsTo(url: string): number {
    const target = this.visits.findLastIndex((visit, index) => index < this.current && visit.url === url);
    return target < 0 ? 0 : this.current - target;
  }
}
