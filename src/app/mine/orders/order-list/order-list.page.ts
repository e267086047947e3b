/*
 * Connects the order list's tabs, pull to refresh and page events to `OrderPageService`, which
 * holds the chosen category and the loaded rows. The constructor picks the first tab from the URL
 * fragment, which also starts the first load. Later tab changes go through `segmentChanged`, and
 * both ways end in the service's `choose`.
 */
import { Component, inject, viewChild } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { chevronForwardOutline } from 'ionicons/icons';
import { DeviceStatusBar } from '@app/core/device/status-bar';
import { reloadOnReturn } from '@app/core/navigation/reload-on-return';
import { Analytics } from '@app/core/reporting/analytics';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { MovingRowsDirective } from '@app/shared/ui/moving-rows/moving-rows.directive';
import { OrvoSearchBarComponent } from '@app/shared/ui/orvo-search-bar/orvo-search-bar.component';
import { PagedListComponent } from '@app/shared/ui/paged-list/paged-list.component';
import { CarService } from '@app/mine/car/car.service';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { PullRefreshComponent } from '@app/shared/ui/pull-refresh/pull-refresh.component';
import { OrderItemComponent } from '../order-item/order-item.component';
import { OrderListTabs } from './order-list-tabs';
import { OrderPageService } from './order-page.service';

/** The order list: every order that the user can see, of all products. */
@Component({
  selector: 'app-order-list',
  imports: [
    CustomBackButtonComponent,
    IonContent,
    IonIcon,
    IonLabel,
    PullRefreshComponent,
    IonSegment,
    IonSegmentButton,
    IonToolbar,
    MovingRowsDirective,
    OrderItemComponent,
    OrvoSearchBarComponent,
    PagedListComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './order-list.page.html',
  styleUrl: './order-list.page.scss',
  providers: [CarService, OrderPageService],
})
export class OrderListPage {
  /**
   * Comes from the page's own `providers`, so the category and the rows last as long as this page
   * instance.
   */
  protected readonly orders = inject(OrderPageService);
  protected readonly cars = inject(CarService);
  protected readonly tabs = OrderListTabs;
  /**
   * Can't be read in the constructor: a required view query throws until the view has been
   * created.
   */
  private readonly content = viewChild.required(IonContent);

  constructor() {
    // Ionic finds an icon by its name only after it has been registered.
    addIcons({ chevronForwardOutline });
    void inject(DeviceStatusBar).useDefaultStyle();
    const { fragment } = inject(ActivatedRoute).snapshot;
    // The fragment `UnPaid` opens the tab 待支付. A missing or unknown fragment falls back to the
    // empty value, which is the tab 全部.
    this.orders.choose(this.tabs.find(tab => tab.value === fragment)?.value ?? '');
    const { list } = this.orders;
    reloadOnReturn({ reload: () => list.refresh(), loadedAt: list.loadedAt });
  }

  /**
   * Ionic calls this each time the page is about to appear, also when the user comes back to an
   * instance that was kept, for which the constructor doesn't run again.
   */
  ionViewWillEnter(): void {
    // After a change of identity, the list is empty and has to load that identity's orders.
    if (this.orders.list.isNew()) this.orders.list.refresh();
  }

  protected segmentChanged(value: unknown): void {
    // The value arrives untyped, so looking it up in `tabs` both checks it and gives it the type
    // that `choose` needs.
    const tab = this.tabs.find(candidate => candidate.value === value);
    // `choose` clears the list, so without this check selecting the current tab again would drop
    // its rows and reload them.
    if (!tab || tab.value === this.orders.category()) return;
    this.orders.choose(tab.value);
    // The new tab would otherwise start at the scroll position of the previous one.
    void this.content().scrollToTop();
    Analytics.trackEvent(tab.value);
  }

  protected onRefresh(): void {
    this.orders.list.refresh();
  }
}
