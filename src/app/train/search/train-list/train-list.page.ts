/*
 * Shows the found trains with buttons for sorting and filtering, and opens the travel policy on
 * request. Searching, sorting and filtering are done by `TrainListService`; the page passes taps
 * and page events to it and derives the look of its buttons from its state. The service is
 * provided here, so its state belongs to this one page.
 */
import { Component, computed, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { SortType } from '@app/core/constants';
import { DeviceStatusBar } from '@app/core/device/status-bar';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { type ListFootButton, ListFootComponent } from '@app/shared/ui/list-foot/list-foot.component';
import { OrvoDatePickBarComponent } from '@app/shared/ui/orvo-app-date-pick-bar/orvo-date-pick-bar.component';
import { PullRefreshComponent } from '@app/shared/ui/pull-refresh/pull-refresh.component';
import { ResultRowsComponent } from '@app/shared/ui/result-rows/result-rows.component';
import { searchOnReturn } from '@app/shared/ui/result-rows/search-on-return';
import { FilterLayerComponent } from '@app/shared/ui/search-filter/filter-layer.component';
import { TripsTitleComponent } from '@app/shared/ui/trips-title/trips-title.component';
import { TrainApprovalPolicyComponent } from '../approval-policy/train-approval-policy.component';
import { TrainListItemComponent } from './train-list-item.component';
import { TrainListService } from './train-list.service';

/** Sort buttons of the train list: icon and label, then each sort order with its text. */
const sortButtons = [
  ['price', '价格', SortType.priceAscending, '低到高', SortType.priceDescending, '高到低'],
  ['time', '时间', SortType.timeAscending, '早到晚', SortType.timeDescending, '晚到早'],
  ['time-cost', '耗时', SortType.durationAscending, '短到长', SortType.durationDescending, '长到短'],
] as const;

@Component({
  selector: 'app-train-list',
  imports: [
    CustomBackButtonComponent,
    FilterLayerComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonTitle,
    IonToolbar,
    ListFootComponent,
    OrvoDatePickBarComponent,
    PullRefreshComponent,
    ResultRowsComponent,
    ThrottleClickDirective,
    TrainListItemComponent,
    TripsTitleComponent,
  ],
  templateUrl: './train-list.page.html',
  providers: [TrainListService],
})
export class TrainListPageComponent {
  protected readonly list = inject(TrainListService);
  private readonly windows = inject(PopWindowService);

  /**
   * A sort button shows the order in use, or its plain name if the list is sorted by something
   * else. With `SortType.priceAscending`, the first button reads 低到高 and is active, while the
   * others read 时间 and 耗时. Reading the sorting and the filter state here makes the buttons update
   * when either changes.
   */
  protected readonly buttons = computed((): ListFootButton[] => {
    const sorting = this.list.sortingFlag();
    return [
      ...sortButtons.map(([icon, name, ascending, ascendingLabel, descending, descendingLabel]) => ({
        icon,
        label: sorting === ascending ? ascendingLabel : sorting === descending ? descendingLabel : name,
        isActive: sorting === ascending || sorting === descending,
        // Hands over both orders of this button; the choice between them is left to the service.
        tap: () => this.list.sort(ascending, descending),
      })),
      {
        icon: 'filter',
        label: '筛选',
        isActive: this.list.isFilterChange(),
        tap: () => this.list.showFilterBoard(),
      },
    ];
  });

  constructor() {
    void inject(DeviceStatusBar).useDefaultStyle();
    // The arrow function keeps `query` bound to the service and delays the search until the helper
    // calls it. `list` is already set, because fields are initialised before the constructor body
    // runs.
    searchOnReturn({ search: () => this.list.query(), day: this.list.selectedDate });
  }

  /**
   * Ionic calls this each time the page is about to appear, also on the way back from a later
   * page. The constructor doesn't run again then, because Ionic keeps the page in its stack.
   */
  ionViewWillEnter(): void {
    this.list.willEnter();
  }

  /**
   * Nothing waits for the sheet: it closes itself on a tap and leaves the list as it is.
   */
  protected showPolicyInfo(): void {
    void this.windows.show({ component: TrainApprovalPolicyComponent }, false);
  }
}
