import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { map } from 'rxjs';
import { RefreshService } from '@app/core/common/refresh.service';
import { GpSkFlightOperationKey } from '@app/core/constants';
import { flightStatusesWith } from '@app/core/constants/order-states';
import { reloadOnReturn } from '@app/core/navigation/reload-on-return';
import { RouterService } from '@app/core/navigation/router.service';
import { injectIsPageActive } from '@app/core/navigation/page-watch';
import { PageDataService } from '@app/core/session/page-data.service';
import { onUserChange } from '@app/core/session/user-state';
import { FlightUrlsAndKeys } from '@app/flight/shared/flight-urls-and-keys';
import type { FlightOrderDetail, SelectRouteParams } from '@app/flight/shared/order-records';
import { MovingRowsDirective } from '@app/shared/ui/moving-rows/moving-rows.directive';
import { PagedList } from '@app/shared/ui/paged-list/paged-list';
import { PagedListComponent } from '@app/shared/ui/paged-list/paged-list.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { PullRefreshComponent } from '@app/shared/ui/pull-refresh/pull-refresh.component';
import { FlightOrderItemComponent } from '../flight-order-item/flight-order-item.component';
import { injectOrderPages } from '../order-pages';
import type { OrderListItem } from '../records';

type Mode = 'return' | 'change' | 'all';

const titles: Readonly<Record<Mode, string>> = { all: '我的机票', change: '我要改签', return: '我要退票' };
const statuses: Readonly<Record<Mode, string[]>> = {
  all: [],
  change: flightStatusesWith('canBeChanged'),
  return: flightStatusesWith('canBeReturned'),
};

/** The pages 我的机票, 我要改签 and 我要退票. The query parameter `mode` decides which of them opens. */
@Component({
  selector: 'app-operation-list',
  imports: [
    FlightOrderItemComponent,
    IonContent,
    MovingRowsDirective,
    PagedListComponent,
    PullRefreshComponent,
    TitleBarComponent,
  ],
  templateUrl: './operation-list.page.html',
  styles: `
    app-flight-order-item {
      margin: 8px var(--mvr-gap);
    }
  `,
})
export class FlightOperationListPage {
  private readonly pageData = inject(PageDataService);
  private readonly router = inject(RouterService);
  private readonly urls = inject(FlightUrlsAndKeys);

  protected readonly mode: Mode = inject(ActivatedRoute).snapshot.queryParams['mode'] ?? 'change';
  protected readonly title = titles[this.mode];
  /** The user's flight orders. The gateway returns those of all products, so a page can bring few or none. */
  protected readonly list = new PagedList<OrderListItem, unknown[]>(({ after }) => this.load(after));

  private readonly loadOrders = injectOrderPages();
  private readonly isPageActive = injectIsPageActive();

  constructor() {
    onUserChange(() => this.list.clear());
    // Reload the list after the user has changed or refunded a ticket on another page.
    inject(RefreshService)
      .getRefresh(this.list)
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.list.refresh());
    reloadOnReturn({ reload: () => this.list.refresh(), loadedAt: this.list.loadedAt });
  }

  /**
   * `search` loads the list on the first visit only. When the user comes back from an order, the list stays
   * as it was.
   */
  ionViewWillEnter(): void {
    this.list.search();
  }

  protected onRefresh(): void {
    this.list.refresh();
  }

  protected open({ id, bizType }: OrderListItem): void {
    if (bizType === 'IntFlight') {
      void this.router.navigateForward(`${this.urls.orderRoot}/intflight-detail/${id}`);
    } else {
      void this.router.push(`flight-detail/${id}`);
    }
  }

  protected changeOrder(order: FlightOrderDetail): void {
    this.selectRoute({ operation: 'changeOrder', order, canMultiSelect: false, text: '改签费' });
  }

  protected returnOrder(order: FlightOrderDetail): void {
    this.selectRoute({ operation: 'returnOrder', order, canMultiSelect: true, text: '退票费' });
  }

  private selectRoute(params: Omit<SelectRouteParams, 'isRoundTrip' | 'title'>): void {
    // The user may have opened an order or gone back before the response came.
    if (!this.isPageActive()) return;
    const isRoundTrip = params.order.routes.length === 2;
    this.pageData
      .set(GpSkFlightOperationKey.selectRoute, { ...params, isRoundTrip, title: '选择行程' })
      .subscribe(() => void this.router.push('select-route'));
  }

  private load(searchAfter?: unknown[]) {
    // Customer service can book flights abroad for government users. The buttons for changes and refunds in this list
    // only work for flights in China.
    const isListed = ({ flight, bizType }: OrderListItem) =>
      flight && (this.mode === 'all' || bizType !== 'IntFlight');
    return this.loadOrders({ status: statuses[this.mode] }, searchAfter).pipe(
      map(({ orders, next }) => ({ rows: orders.filter(isListed), next })),
    );
  }
}
