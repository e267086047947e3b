/*
 * Connects the list service with the title, the date strip, the sort and filter buttons and the
 * pop-up windows around the rows. The service is provided by the page, so each page instance has
 * its own dates, sorting and filter; the page itself keeps no copy of them and derives what it
 * shows through signals. User actions go back to the service, which changes that state.
 */
import { Component, computed, inject, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { injectIsPageActive } from '@app/core/navigation/page-watch';
import { FlightAttentionComponent } from '@app/flight/shared/flight-attention/flight-attention.component';
import { IntFlightApprovalPolicyComponent } from '@app/policy/int-flight-approval-policy/int-flight-approval-policy.component';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { TripTypePipe } from '@app/shared/format/pipes/trip-type.pipe';
import { ListFootComponent } from '@app/shared/ui/list-foot/list-foot.component';
import { OrvoDatePickBarComponent } from '@app/shared/ui/orvo-app-date-pick-bar/orvo-date-pick-bar.component';
import { PullRefreshComponent } from '@app/shared/ui/pull-refresh/pull-refresh.component';
import { searchOnReturn } from '@app/shared/ui/result-rows/search-on-return';
import { FilterLayerComponent } from '@app/shared/ui/search-filter/filter-layer.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { TripsTitleComponent } from '@app/shared/ui/trips-title/trips-title.component';
import { IntFlightListComponent } from './int-flight-list.component';
import { IntFlightListService } from './int-flight-list.service';
import { IntFlightPreRouteComponent } from './int-flight-pre-route.component';
import { sortRules } from './sorting';
import { getTripArrival, getTripDeparture } from './trip-context';

/** The list of outbound flights, or the list of return flights. */
@Component({
  selector: 'app-common-flight-list',
  imports: [
    FilterLayerComponent,
    FlightAttentionComponent,
    IntFlightListComponent,
    IntFlightPreRouteComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonFooter,
    ListFootComponent,
    OrvoDatePickBarComponent,
    PullRefreshComponent,
    ThrottleClickDirective,
    TitleBarComponent,
    TripTypePipe,
    TripsTitleComponent,
  ],
  templateUrl: './common-flight-list.page.html',
  // The refresher appears below the column headings, which stay in place when the rows are pulled down.
  styles: `
    ion-refresher {
      top: 44px;
    }
  `,
  providers: [IntFlightListService],
})
export class CommonFlightListPage {
  protected readonly list = inject(IntFlightListService);
  private readonly windows = inject(PopWindowService);
  private readonly strip = viewChild(OrvoDatePickBarComponent);
  protected readonly isPageActive = injectIsPageActive();

  /**
   * Undefined until the search data is there, so the title has no cities before that.
   */
  protected readonly places = computed(() => {
    const data = this.list.pageData();
    return data && { from: getTripDeparture(data).cityName, to: getTripArrival(data).cityName };
  });
  protected readonly buttons = computed(() => [
    ...sortRules.map(({ type, icon, descs }) => {
      // Only one rule is current at a time. Its `order` picks the label from `descs`; every other
      // button gets 0, the label for "not sorted by this". If the second rule is current with
      // order 1, that button shows `descs[1]` and is highlighted, and the rest show `descs[0]`.
      const rule = this.list.currentSortRule();
      const order = rule.type === type ? rule.order : 0;
      return { icon, label: descs[order], isActive: order > 0, tap: () => this.list.sortByRule(type) };
    }),
    {
      icon: 'filter',
      label: '筛选',
      isActive: this.list.hasFilter(),
      tap: () => this.list.showFilterPanel(),
    },
  ]);

  constructor() {
    const { list } = this;
    // Index 0 is the outbound list. The return list depends on the outbound flight already chosen,
    // so it isn't searched again on its own when the user comes back.
    if (!list.tripIndex) {
      searchOnReturn({ search: () => list.query(), day: list.selectedDate, today: list.today });
    }
  }

  ionViewWillLeave(): void {
    // Ionic keeps a page alive below the one opened on top of it, so the panel has to be closed on
    // leaving and not on destruction.
    this.list.closeFilterPanel();
  }

  protected dateChange(day: string): void {
    // The strip has already marked the tapped day by itself. If the service turns the day down,
    // the strip is set back to the date whose flights are still listed. The strip may not be
    // rendered, hence the optional call.
    if (!this.list.dateChange(day)) this.strip()?.resetSelectDate(this.list.selectedDate());
  }

  protected showPolicy(): void {
    void this.windows.show({ component: IntFlightApprovalPolicyComponent }, false);
  }
}
