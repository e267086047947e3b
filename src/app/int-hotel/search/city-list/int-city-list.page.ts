/*
 * Lets the user choose the city for a search of international hotels, either from an index of
 * recent, hot and usual cities or by keyword. The keyword decides which of the two the template
 * shows. Both ways end in `select`, which hands the city to the search service, puts it first
 * among the recent cities and leaves the page. Cities from the index pass through
 * `selectFromCache` first, because a stored one may no longer exist. The recent cities live in a
 * signal and in the device storage, and `keep` writes both.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { type Observable, catchError, firstValueFrom, map, of } from 'rxjs';
import { RecentPickKeys } from '@app/core/constants/cache-keys';
import { LoadingService, backAllowed } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { injectLeavePage } from '@app/core/navigation/leave-page';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { injectPageWatch } from '@app/core/navigation/page-watch';
import { StorageService } from '@app/core/session/storage.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { OneAtATime } from '@app/shared/format/one-at-a-time';
import { KeywordHighlightPipe } from '@app/shared/format/pipes/keyword-highlight.pipe';
import type { CityIndexItem } from '@app/shared/ui/city-index-bar/city-groups';
import { CityIndexBarItemDirective } from '@app/shared/ui/city-index-bar/city-index-bar-item.directive';
import { CityIndexBarComponent } from '@app/shared/ui/city-index-bar/city-index-bar.component';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { failureOf } from '@app/shared/ui/error-status/failure';
import { OrvoSearchBarComponent } from '@app/shared/ui/orvo-search-bar/orvo-search-bar.component';
import { PagedList, numberedPage } from '@app/shared/ui/paged-list/paged-list';
import { PagedListComponent } from '@app/shared/ui/paged-list/paged-list.component';
import { IntHotelCityHttpService } from '../../int-hotel-city-http.service';
import { IntHotelSearchService } from '../int-hotel-search.service';
import type { IntHotelCity } from '../../records';
import { IntHotelCityService } from './int-hotel-city.service';

/**
 * Applied when the page reads the stored cities, not when it saves them. A new choice can
 * therefore store a 16th city, which is cut at the next visit.
 */
const historyLimit = 15;

/**
 * Turns cities into entries of the index and leaves out those without a code or a Chinese name.
 * The whole city travels along in `extraInfo`, from where `asCity` takes it back after a tap.
 */
const asOptions = (cities: readonly IntHotelCity[] = []): CityIndexItem<IntHotelCity>[] =>
  cities
    .filter(({ cityCode, cityNameCn }) => cityCode && cityNameCn)
    .map(city => ({
      ...{ key: city.cityCode, value: city.cityNameCn ?? '', letter: city.cityName ?? '' },
      extraInfo: city,
    }));

@Component({
  selector: 'app-int-city-list',
  imports: [
    CityIndexBarComponent,
    CityIndexBarItemDirective,
    CustomBackButtonComponent,
    ErrorStatusComponent,
    IonContent,
    IonHeader,
    IonToolbar,
    KeywordHighlightPipe,
    OrvoSearchBarComponent,
    PagedListComponent,
    ThrottleClickDirective,
  ],
  template: `
    <ion-header>
      <ion-toolbar>
        <h1 class="mvr-visually-hidden">选择城市</h1>
        <app-custom-back-button backColor="dark" />
        <app-orvo-search-bar placeholder="搜索城市" (changeInput)="find($event)" (onSearch)="find($event)" />
      </ion-toolbar>
    </ion-header>
    <ion-content [scrollY]="!!keyword() || !group()" [class.cities]="!keyword()">
      @if (keyword()) {
        <app-paged-list empty="searchNoData" [list]="found">
          @for (city of found.rows(); track city.cityCode) {
            <button type="button" class="mvr-plain-button" (throttleClick)="select(city)">
              <span
                [innerHTML]="
                  city.cityLongNameCn || city.cityNameCn
                    | keywordHighlight: keyword() : 'hotel-primary' : true
                "
              ></span>
              <span class="mvr-note">{{ city.cityLongName }}</span>
            </button>
          }
        </app-paged-list>
      } @else {
        @if (group() || recentOptions().length) {
          <app-city-index-bar
            [class.recent]="!group()"
            [historySelectList]="recentOptions()"
            [hotCityList]="hotOptions()"
            [cityList]="cityOptions()"
            (select)="selectFromCache($event)"
          >
            <div *cityIndexBarItem="let item" class="usual">
              {{ asCity(item).cityLongNameCn || item.value }}
              <span class="mvr-note">{{ asCity(item).cityLongName }}</span>
            </div>
          </app-city-index-bar>
        }
        @if (!group()) {
          <app-error-status
            [identity]="status().identity"
            [message]="status().message"
            [showRetry]="status().identity !== 'loading'"
            (retry)="cities.fetch()"
          />
        }
      }
    </ion-content>
  `,
  styles: `
    ion-content.cities {
      --background: var(--mvr-card);
    }
    // Without the usual cities, this list has only the recent ones. The error message stands below them. The page
    // scrolls, not the list: a finger on the list couldn't scroll the page otherwise.
    app-city-index-bar.recent {
      height: auto;
      overflow: visible;
    }
    button {
      display: block;
      width: 100%;
      padding: 8px 16px;
      border-bottom: 1px solid var(--mvr-line);
      background: var(--mvr-card);
      text-align: start;
    }
    .usual {
      padding: 7px 16px;
    }
    .mvr-note {
      display: block;
    }
  `,
})
export class IntCityListPage {
  protected readonly cities = inject(IntHotelCityService);
  private readonly http = inject(IntHotelCityHttpService);
  private readonly search = inject(IntHotelSearchService);
  private readonly storage = inject(StorageService);
  private readonly toast = inject(ToastService);
  private readonly loading = inject(LoadingService);
  private readonly watchPage = injectPageWatch();
  private readonly steps = new OneAtATime();
  private readonly leave = injectLeavePage();

  /**
   * Undefined until the service emits a first value, and null if there are no usual cities. Only
   * null counts as a failure below; undefined shows as loading.
   */
  protected readonly group = toSignal(this.cities.group$);
  /** Shown while there are no usual cities. */
  protected readonly status = computed((): ReturnType<typeof failureOf> =>
    this.group() === null && !this.cities.isFetching()
      ? failureOf(this.cities.error())
      : { identity: 'loading' },
  );
  private readonly recent = signal<readonly IntHotelCity[]>([]);
  /**
   * The cities that the user chose last. They are shown with their long names, because a better known city
   * may have the same short name.
   */
  protected readonly recentOptions = computed(() =>
    asOptions(this.recent()).map(option => ({
      ...option,
      value: this.asCity(option).cityLongNameCn || option.value,
    })),
  );
  /**
   * Without a group this passes undefined, for which `asOptions` returns an empty list. The recent
   * cities can thus be shown on their own.
   */
  protected readonly hotOptions = computed(() => asOptions(this.group()?.hotCities));
  protected readonly cityOptions = computed(() => asOptions(this.group()?.cities));
  protected readonly keyword = signal('');
  /**
   * `after` is the number of the page to load. It is missing for the first page, hence the default
   * of 1.
   */
  protected readonly found = new PagedList<IntHotelCity>(({ keyword, after = 1 }) =>
    this.http
      .search({ pageNumber: after, pageSize: 30, cityNameLike: keyword })
      .pipe(map(answer => numberedPage(after, answer))),
  );

  /**
   * Runs at each visit. The request for the cities isn't awaited, so the recent ones appear
   * without waiting for it.
   */
  async ionViewWillEnter(): Promise<void> {
    // The cities failed to load at an earlier visit.
    if (this.group() === null) void this.cities.fetch();
    const stored = (await this.storage.getValue<IntHotelCity[]>(RecentPickKeys.intHotelCity)) ?? [];
    this.recent.set(stored.slice(0, historyLimit));
  }

  /**
   * The cast holds because all three lists given to the index are made by `asOptions`. A list
   * built in another way must set `extraInfo` too.
   */
  protected asCity({ extraInfo }: CityIndexItem): IntHotelCity {
    return extraInfo as IntHotelCity;
  }

  /**
   * Handles typing as well as the search key. A text of spaces only counts as empty: it starts no
   * search, and the template returns to the index.
   */
  protected find(text = ''): void {
    this.keyword.set(text.trim());
    if (this.keyword()) this.found.search(this.keyword());
  }

  /**
   * Selects any city of the index. Checks first whether it still exists, because a recently chosen city may
   * be out of date. If the list of cities hasn't loaded, the page trusts the stored city.
   */
  protected async selectFromCache(item: CityIndexItem): Promise<void> {
    const city = this.asCity(item);
    const all = this.group()?.cities;
    // Compares codes, since different cities can share a name.
    const found = all?.find(({ cityCode }) => cityCode === city.cityCode);
    // Prefers the loaded record to the stored one, whose names may be old. An empty list isn't the
    // same as a missing one: it leads to the lookup below.
    if (found || !all) return this.select(found ?? city);
    // Must be created before the wait, so that it can notice if the user leaves in the meantime.
    const isPageActive = this.watchPage();
    const searched = await firstValueFrom(this.loading.cover('查询中...', this.lookUp(city), backAllowed));
    // The user may go back during the lookup. Without this check, a late answer would still change
    // the city of the search and leave a page that is no longer open.
    if (!isPageActive()) return;
    if (searched) return this.select(searched);
    // Reached only if the lookup succeeded without finding the code. The city disappears from the
    // screen and the storage, so it isn't offered again at the next visit.
    this.keep(this.recent().filter(({ cityCode }) => cityCode !== city.cityCode));
    void this.toast.showToast(`缓存的城市【${city.cityNameCn}】已失效，请重新选择！`);
  }

  /**
   * Searches by name, then picks the entry with the same code. The result is the current record,
   * or undefined if the answer doesn't contain the code. If the request fails, the given city
   * itself comes back: a broken connection says nothing about the city, so it stays selectable
   * instead of being removed from the recent ones.
   */
  private lookUp(city: IntHotelCity): Observable<IntHotelCity | undefined> {
    return this.http
      .search(
        { pageNumber: 1, pageSize: 30, cityNameLike: city.cityNameCn ?? '' },
        undefined,
        skipErrorPopup('all'),
      )
      .pipe(
        map(answer => answer?.content?.find(({ cityCode }) => cityCode === city.cityCode)),
        catchError(() => of(city)),
      );
  }

  /** Selects the city and closes the page. */
  protected select(city: IntHotelCity): void {
    // Rows of a keyword search come straight from the answer, without the filter in `asOptions`,
    // so a city without a code can get here.
    if (!city.cityCode) return;
    // Goes through `steps` so that a second tap doesn't run alongside the first. Returning the
    // result of `leave` makes leaving part of the same step.
    void this.steps.run(() => {
      this.search.updateCity(city);
      // Removes an older entry with the same code before adding the city in front: choosing B from
      // A, B, C gives B, A, C.
      this.keep([city, ...this.recent().filter(({ cityCode }) => cityCode !== city.cityCode)]);
      return this.leave();
    });
  }

  /**
   * Replaces the whole list. The screen changes at once, and nothing waits for the storage.
   */
  private keep(cities: readonly IntHotelCity[]): void {
    this.recent.set(cities);
    void this.storage.saveValue(RecentPickKeys.intHotelCity, cities);
  }
}
