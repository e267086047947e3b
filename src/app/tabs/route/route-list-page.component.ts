/*
 * Shows the user's next trips, grouped by time and city. `orders` holds the loaded rows and
 * `timeGroup` is derived from them, so the groups follow each change of the rows. Changes reported
 * by other pages only set a mark, and an opened tab or another user only empties the list;
 * `ionViewWillEnter` then decides how to load. Every response passes through `load`, which drops
 * the orders that the itinerary can't show.
 */
import { Component, computed, inject, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { listOutline } from 'ionicons/icons';
import { forkJoin, map, take } from 'rxjs';
import { RefreshService } from '@app/core/common/refresh.service';
import { loadSilently } from '@app/core/http/load-silently';
import { reloadOnReturn } from '@app/core/navigation/reload-on-return';
import { RouterService } from '@app/core/navigation/router.service';
import { TabChangeService } from '@app/core/navigation/tab-change.service';
import { Analytics } from '@app/core/reporting/analytics';
import { AuthService, IntlHiddenCorpId } from '@app/core/session/auth.service';
import { onUserChange } from '@app/core/session/user-state';
import { injectOrderPages } from '@app/mine/orders/order-pages';
import type { OrderListItem } from '@app/mine/orders/records';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { MovingRowsDirective } from '@app/shared/ui/moving-rows/moving-rows.directive';
import { PagedList, type PageRequest } from '@app/shared/ui/paged-list/paged-list';
import { PagedListComponent } from '@app/shared/ui/paged-list/paged-list.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { PullRefreshComponent } from '@app/shared/ui/pull-refresh/pull-refresh.component';
import { TimeLineComponent } from './time-line.component';
import { groupRouteByDate, tripOf } from './itinerary';

/** The itinerary tab with the user's next trips. */
@Component({
  selector: 'app-route',
  imports: [
    IonButton,
    IonButtons,
    IonContent,
    IonIcon,
    MovingRowsDirective,
    PagedListComponent,
    PullRefreshComponent,
    ThrottleClickDirective,
    TimeLineComponent,
    TitleBarComponent,
  ],
  templateUrl: './route-list-page.component.html',
})
export class RouteListPageComponent {
  private readonly loadOrders = injectOrderPages();
  private readonly auth = inject(AuthService);
  private readonly router = inject(RouterService);
  private readonly content = viewChild(IonContent);

  protected readonly orders = new PagedList<OrderListItem, unknown[]>(request => this.load(request));
  /**
   * Groups all loaded rows together, not page by page, so an order from a later page can join a
   * group that is already shown.
   */
  protected readonly timeGroup = computed(() => groupRouteByDate(this.orders.rows()));

  /** True if the list must reload, because an order was cancelled, refunded or changed on another page. */
  private isOutdated = false;
  /** True if the page must start at its top. It can scroll there only once it is shown. */
  private isTabOpening = false;

  constructor() {
    // The icon element finds its picture by name, so the icon must be registered before the
    // template draws it.
    addIcons({ listOutline });
    // Another user or identity has other trips. They load at the next visit to this page.
    onUserChange(() => this.orders.clear());
    // Only sets the mark. The request waits until the user comes back to this page.
    inject(RefreshService)
      .getRefresh(this.orders)
      .pipe(takeUntilDestroyed())
      .subscribe(() => (this.isOutdated = true));
    inject(TabChangeService)
      .refreshRouteList$.pipe(takeUntilDestroyed())
      .subscribe(() => {
        // Set before `clear`, which may leave the list alone: the page starts at its top in either
        // case.
        this.isTabOpening = true;
        this.clear();
      });
    reloadOnReturn({
      reload: () => this.orders.refresh(),
      loadedAt: this.orders.loadedAt,
    });
  }

  /**
   * Ionic calls this each time the page is about to appear, also when it kept the page alive and
   * the constructor doesn't run again. With a loaded list that isn't outdated, `search` sends no
   * request.
   */
  ionViewWillEnter(): void {
    if (this.isTabOpening) void this.content()?.scrollToTop();
    this.isTabOpening = false;
    // The user waits for the response, unless the page still shows the old trips.
    if (this.isOutdated) loadSilently(() => this.orders.refresh(), this.orders.status() === 'rows');
    else this.orders.search();
    // Reset only after the branch above has read it. Without this, every later visit would reload
    // the list.
    this.isOutdated = false;
  }

  protected onRefresh(): void {
    this.reload();
  }

  protected goToOrderList(): void {
    Analytics.trackEvent('RouteOrderList');
    void this.router.push('orders');
  }

  /**
   * Empties the list first, so the old trips disappear, unlike in the silent reload of
   * `ionViewWillEnter`.
   */
  private reload(): void {
    this.clear();
    this.orders.search();
  }

  private clear(): void {
    const isOnItsWay = !this.orders.complete() && this.orders.status() === 'loading';
    // Clearing now would drop a response that is about to arrive and cost a second request.
    // `isOutdated` also stays as it is, so a change reported in the meantime isn't forgotten.
    if (isOnItsWay) return;
    this.isOutdated = false;
    this.orders.clear();
  }

  private load({ after }: PageRequest<unknown[]>) {
    const orders$ = this.loadOrders({ queryCategory: 'ToTravel' }, after);
    // `forkJoin` emits only once both sources have completed. `loginUserInfo` goes on to report
    // later identities, so `take(1)` has to end it. `next` is passed on unchanged even if the
    // filter removes rows, because the following page depends on the response and not on what is
    // shown.
    return forkJoin([orders$, this.auth.loginUserInfo.pipe(take(1))]).pipe(
      map(([{ orders, next }, { corpId }]) => ({
        rows: orders.filter(order => tripOf(order) && isOrderAvailable(order, corpId === IntlHiddenCorpId)),
        next,
      })),
    );
  }
}

/**
 * With `hideInternational` false, every order passes. With true, only `IntFlight` and `IntHotel`
 * are dropped.
 */
function isOrderAvailable({ bizType }: OrderListItem, hideInternational: boolean): boolean {
  return !hideInternational || (bizType !== 'IntFlight' && bizType !== 'IntHotel');
}

/** Government users have the same itinerary page. Their routes import it under this name. */
export { RouteListPageComponent as GpSkRouteListPageComponent };
