import { Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { listOutline } from 'ionicons/icons';
import { forkJoin, map, take } from 'rxjs';
import { RefreshService } from '@app/core/common/refresh.service';
import { AppError, ErrorCode } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { reloadOnReturn } from '@app/core/navigation/reload-on-return';
import { RouterService } from '@app/core/navigation/router.service';
import { TabChangeService } from '@app/core/navigation/tab-change.service';
import { Analytics } from '@app/core/reporting/analytics';
import { AuthService, IntlHiddenCorpId } from '@app/core/session/auth.service';
import { onUserChange } from '@app/core/session/user-state';
import { FrontUserOrderHttpService } from '@app/mine/orders/front-user-order-http.service';
import type { OrderListItem } from '@app/mine/orders/records';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { MovingRowsDirective } from '@app/shared/ui/moving-rows/moving-rows.directive';
import { PagedList, type PageRequest } from '@app/shared/ui/paged-list/paged-list';
import { PullUpLoadingComponent } from '@app/shared/ui/pull-up-loading/pull-up-loading.component';
import { SkeletonCardsComponent } from '@app/shared/ui/skeleton-cards/skeleton-cards.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { PullRefreshComponent } from '@app/shared/ui/pull-refresh/pull-refresh.component';
import { TimeLineComponent } from './time-line.component';
import { groupRouteByDate, tripOf } from './itinerary';

/** The itinerary tab with the user's next trips. */
@Component({
  selector: 'app-route',
  imports: [
    ErrorStatusComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonIcon,
    MovingRowsDirective,
    PullRefreshComponent,
    PullUpLoadingComponent,
    SkeletonCardsComponent,
    ThrottleClickDirective,
    TimeLineComponent,
    TitleBarComponent,
  ],
  templateUrl: './route-list-page.component.html',
  styles: `
    app-skeleton-cards {
      margin-top: 16px;
    }
  `,
})
export class RouteListPageComponent {
  private readonly http = inject(FrontUserOrderHttpService);
  private readonly auth = inject(AuthService);
  private readonly router = inject(RouterService);
  private readonly logger = getLogger('RouteListPageComponent');

  protected readonly orders = new PagedList<OrderListItem, unknown[]>(request => this.load(request), {
    onError: error => this.logger.warn('handleError', error),
    // Three cards fill a screen. If fewer orders have loaded, the user can't scroll to load more, so the list
    // loads its next page at once.
    enough: 3,
  });
  protected readonly timeGroup = computed(() => groupRouteByDate(this.orders.rows()));
  protected readonly errorStatus = computed(() => {
    if (this.orders.status() === 'empty') return 'route_empty';
    return this.orders.status() === 'failed' ? failureStatus(this.orders.error()) : '';
  });

  /** True if the list must reload, because an order was cancelled, refunded or changed on another page. */
  private isOutdated = false;

  constructor() {
    addIcons({ listOutline });
    // Another user or identity has other trips. They load at the next visit to this page.
    onUserChange(() => this.orders.clear());
    inject(RefreshService)
      .getRefresh(this.orders)
      .pipe(takeUntilDestroyed())
      .subscribe(() => (this.isOutdated = true));
    inject(TabChangeService)
      .refreshRouteList$.pipe(takeUntilDestroyed())
      .subscribe(() => this.reload());
    reloadOnReturn({
      reload: () => this.orders.refresh(),
      loadedAt: this.orders.loadedAt,
    });
  }

  ionViewWillEnter(): void {
    if (this.isOutdated) this.orders.refresh();
    else this.orders.search();
    this.isOutdated = false;
  }

  protected onRefresh(): void {
    this.reload();
  }

  protected goToOrderList(): void {
    Analytics.trackEvent('RouteOrderList');
    void this.router.push('orders');
  }

  private reload(): void {
    const isOnItsWay = !this.orders.complete() && this.orders.status() === 'loading';
    if (isOnItsWay) return;
    this.isOutdated = false;
    this.orders.clear();
    this.orders.search();
  }

  private load({ after: searchAfter }: PageRequest<unknown[]>) {
    const query = { ...(searchAfter && { searchAfter }), pageSize: 10, queryCategory: 'ToTravel' as const };
    const orders$ = this.http.getOrders(query);
    return forkJoin([orders$, this.auth.loginUserInfo.pipe(take(1))]).pipe(
      map(([{ orders = [], hasNext }, { corpId }]) => ({
        rows: orders.filter(order => tripOf(order) && isOrderAvailable(order, corpId === IntlHiddenCorpId)),
        next: hasNext ? orders.at(-1)?.sortValues : undefined,
      })),
    );
  }
}

function isOrderAvailable({ bizType }: OrderListItem, hideInternational: boolean): boolean {
  return !hideInternational || (bizType !== 'IntFlight' && bizType !== 'IntHotel');
}

function failureStatus(error: unknown): string {
  const code = error instanceof AppError ? error.code : undefined;
  if (code === ErrorCode.offline) return 'net_error';
  return code === ErrorCode.notFound ? 'route_empty' : 'system_error';
}

/** Government users have the same itinerary page. Their routes import it under this name. */
export { RouteListPageComponent as GpSkRouteListPageComponent };
