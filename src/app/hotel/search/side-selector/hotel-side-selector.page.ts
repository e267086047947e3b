/*
 * Lets the user pick a metro line and then one of its stations, and makes that station the place
 * of the hotel search. The keyword page passes the lines twice in the query parameters: as
 * suggestions, which give the names on the left, and as metro data, which gives the stations on
 * the right. Both are read by the same index, so they must have the same order.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { HotelTypeNamePipe } from '@app/shared/format/pipes/hotel-type-name.pipe';
import type { HotelMetroLine } from '@app/shared/resources/records';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import type { HotelTipWord } from '../../records';
import { HotelSearchService } from '../hotel-search.service';
import { SearchConditionService } from '../search-condition.service';

interface Params {
  data?: { type: string; list: readonly HotelTipWord[] };
  metros?: readonly HotelMetroLine[];
}

/**
 * The page on which the user chooses a metro station: the lines on the left, their stations on the right. The
 * type of `currentItem` is always "MetroStation".
 */
@Component({
  selector: 'app-hotel-side-selector',
  imports: [HotelTypeNamePipe, IonContent, ThrottleClickDirective, TitleBarComponent],
  template: `
    <ion-header [barTitle]="currentItem?.type | hotelTypeName" />
    <ion-content [scrollY]="false">
      <div class="columns">
        <div class="kinds">
          @for (name of leftList; track $index) {
            <button
              type="button"
              [attr.aria-pressed]="$index === checkedItem()"
              [throttleTime]="0"
              (throttleClick)="checkedItem.set($index)"
            >
              {{ name }}
            </button>
          }
        </div>
        <div class="places">
          @for (station of rightList(); track $index) {
            <button type="button" (throttleClick)="onClickItem(station)">{{ station.name }}</button>
          }
        </div>
      </div>
    </ion-content>
  `,
  styleUrl: '../place-columns.scss',
})
export class HotelSideSelectorPage {
  private readonly search = inject(HotelSearchService);
  private readonly router = inject(RouterService);
  /**
   * Read once, when the page is created, so later changes of the parameters have no effect. The
   * keyword page puts whole objects into them, not text.
   */
  private readonly params: Params = inject(ActivatedRoute).snapshot.queryParams;
  private isChosen = false;

  protected readonly currentItem = this.params.data;
  protected readonly leftList = this.currentItem?.list.map(({ name }) => name) ?? [];
  /**
   * The keyword page stores the index of the tapped line before it navigates here. A tap on the
   * third line stores 2, so the page opens with the stations of `metros[2]`.
   */
  protected readonly checkedItem = signal(inject(SearchConditionService).defaultTypeIndex);
  /**
   * An index without a line, or missing metro data, gives an empty column.
   */
  protected readonly rightList = computed(() => this.params.metros?.[this.checkedItem()]?.stations ?? []);

  /**
   * Searches around the tapped station. Goes back two pages: past the keyword page, to the page that shows
   * the hotels.
   */
  protected async onClickItem({ code, name }: { code?: string; name: string }): Promise<void> {
    // The flag is set before the first await and never reset. A second tap during the navigation
    // would otherwise go back two more pages.
    if (this.isChosen) return;
    this.isChosen = true;
    // This has to come before going back, because the keyword page compares the place when it is
    // entered again and skips loading if it has changed. The result is not awaited, so the
    // navigation does not wait for it.
    void this.search.updateLocationParams({ code, name }, 'MetroStation');
    // The two steps back run one after the other: the second begins only when the first has
    // finished.
    await this.router.back();
    await this.router.back();
  }
}
