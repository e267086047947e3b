/*
 * Shows a filter panel and a list that grows when more is asked for, all with local data. `groups`
 * feeds the filter, while `loadMore` imitates a slow request with a timer and reports its progress
 * through `isComplete`.
 */
import { Component, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonList } from '@ionic/angular/ion-list';
import { FilterName } from '@app/core/constants';
import { SearchFilterGroup } from '@app/shared/format/search-filter-types';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { PullUpLoadingComponent } from '@app/shared/ui/pull-up-loading/pull-up-loading.component';
import { SearchFilterComponent } from '@app/shared/ui/search-filter/search-filter.component';

/**
 * Puts an `all` choice in front of the given ones and selects only that, by its index. Three
 * aircraft sizes thus become four items with the first one selected, while the group itself starts
 * as not selected.
 */
const group = (filterName: string, noLimit: string, ...choices: [string, string][]): SearchFilterGroup => ({
  filterName,
  isSelected: false,
  items: [['all', noLimit], ...choices].map(([key, value], index) => ({
    keyValue: { key, value },
    isSelected: index === 0,
  })),
});

@Component({
  selector: 'app-list-samples',
  imports: [
    IonButton,
    IonContent,
    IonItem,
    IonList,
    PullUpLoadingComponent,
    SearchFilterComponent,
    TitleBarComponent,
  ],
  templateUrl: './list-samples.page.html',
  styles: `
    .layer {
      position: absolute;
      inset: 0;
      z-index: 10;
      background: rgb(0 0 0 / 40%);
    }
  `,
})
export class ListSamplesPage {
  protected readonly isFiltering = signal(false);
  protected readonly rows = signal(Array.from({ length: 20 }, (_, index) => index + 1));
  /**
   * True while no load is running; `loadMore` sets it to false for the 600 ms of its timer.
   */
  protected readonly isComplete = signal(true);
  protected readonly groups: SearchFilterGroup[] = [
    group(FilterName.flightDate, '不限时间', ['06-12', '上午 06:00-12:00'], ['12-18', '下午 12:00-18:00']),
    group(
      FilterName.airline,
      '不限航司',
      ['CA', '国航'],
      ['MU', '东航'],
      ['HU', '海航'],
      ['GS', '一家名字特别长的地方航空有限责任公司西南分公司'],
    ),
    group(FilterName.departureAirport, '不限机场', ['PEK', '首都机场'], ['PKX', '大兴机场']),
    group(FilterName.planeType, '不限机型', ['L', '大型机'], ['M', '中型机'], ['S', '小型机']),
  ];

  protected loadMore(): void {
    this.isComplete.set(false);
    setTimeout(() => {
      // Copies the first 20 rows, raised by the current length, so the numbers run on without
      // gaps: 20 rows gain 21 to 40, and 40 rows gain 41 to 60. The length is read when the timer
      // fires, so overlapping calls continue the count too.
      this.rows.update(rows => [...rows, ...rows.slice(0, 20).map(row => row + rows.length)]);
      this.isComplete.set(true);
    }, 600);
  }
}
