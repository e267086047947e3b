import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { type Observable, catchError, forkJoin, map, of, take } from 'rxjs';
import { DeviceKeyboard } from '@app/core/device/keyboard';
import { injectIsPageActive } from '@app/core/navigation/page-watch';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { OneAtATime } from '@app/shared/format/one-at-a-time';
import { HotelTypeIconPipe } from '@app/shared/format/pipes/hotel-type-icon.pipe';
import { KeywordHighlightPipe } from '@app/shared/format/pipes/keyword-highlight.pipe';
import { HotelCityListService } from '@app/shared/resources/hotel-city-list.service';
import type { HotelCityBaseInfo } from '@app/shared/resources/records';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import { LoadedRecordComponent } from '@app/shared/ui/loaded-record/loaded-record.component';
import { OrvoSearchBarComponent } from '@app/shared/ui/orvo-search-bar/orvo-search-bar.component';
import { PagedList } from '@app/shared/ui/paged-list/paged-list';
import { PagedListComponent } from '@app/shared/ui/paged-list/paged-list.component';
import type { HotelTipWord } from '../../records';
import { HotelBrandListService } from '../hotel-brand-list.service';
import { HotelSearchService } from '../hotel-search.service';
import { SearchConditionService } from '../search-condition.service';
import { TipWordSearchHttpService } from '../tip-word-search-http.service';
import { HotelKeywordGroupComponent } from './keyword-group.component';
import { type HotelKeywordGroup, keywordGroups } from './keyword-groups';

/** The page to choose a keyword, hotel, brand or place within the city. */
@Component({
  selector: 'app-hotel-search-picker',
  imports: [
    CustomBackButtonComponent,
    HotelKeywordGroupComponent,
    HotelTypeIconPipe,
    IonContent,
    IonHeader,
    IonToolbar,
    KeywordHighlightPipe,
    LoadedRecordComponent,
    OrvoSearchBarComponent,
    PagedListComponent,
    ThrottleClickDirective,
  ],
  templateUrl: './hotel-search-picker.page.html',
  styleUrl: './hotel-search-picker.page.scss',
})
export class HotelSearchPickerPage {
  private readonly search = inject(HotelSearchService);
  private readonly condition = inject(SearchConditionService);
  private readonly http = inject(TipWordSearchHttpService);
  private readonly brands = inject(HotelBrandListService);
  private readonly cities = inject(HotelCityListService);
  private readonly router = inject(RouterService);
  private readonly keyboard = inject(DeviceKeyboard);
  private cityCode = '';
  private cityData?: HotelCityBaseInfo | null;
  private readonly steps = new OneAtATime();
  private readonly isPageActive = injectIsPageActive();
  /**
   * The place near which the user was searching for hotels when they opened the page with the metro stations.
   * If it is another place when they come back, they have chosen a station.
   */
  private placeBefore?: { position?: string };
  /** Whether the user has chosen a keyword, brand or place, so that the page closes. */
  private isChosen = false;

  protected readonly keyWord = signal('');
  protected readonly tips = new PagedList<HotelTipWord>(({ keyword }) =>
    this.http
      .searchTipWords({ cityCode: this.cityCode, keyword })
      .pipe(map(answer => ({ rows: answer ?? [] }))),
  );
  protected readonly choices = new LoadedRecord(() => this.getCityInfo(this.cityCode));
  protected readonly list = computed(() => this.choices.value() ?? []);

  ionViewWillEnter(): void {
    const { placeBefore } = this;
    this.placeBefore = undefined;
    // If the place has changed, the user has chosen a metro station on the page "side-selector". The app then
    // goes back past this page to the hotels, so this page loads nothing.
    if (placeBefore && placeBefore.position !== this.search.searchParams?.condition?.position) return;
    const code = this.search.currentCity?.code;
    if (!code) {
      void this.router.back();
      return;
    }
    this.cityCode = code;
    this.keyWord.set(this.search.keyWord ?? '');
    this.choices.load();
    if (this.keyWord()) this.tips.search(this.keyWord());
  }

  /**
   * Loads suggestions when the user changes the text. The search bar also emits the text that this page has
   * put into it, which is ignored. So is a change right before a tap on a suggestion: the search bar emits it
   * half a second later, and an empty text would remove the place that the user has just chosen.
   */
  protected startSearch(text = ''): void {
    if (text === this.keyWord() || this.isChosen) return;
    this.keyWord.set(text);
    if (text) this.tips.search(text);
    else if (this.search.keyWord) void this.search.updateKeyWord();
  }

  protected onSubmit(text: string): void {
    this.selectInputKeyWord(text.trim());
  }

  protected onClickItem(item: HotelTipWord, group: HotelKeywordGroup): void {
    if (group.type === 'history') this.onSelectHistory(item);
    else if (group.type === 'MetroStation') this.onClickMore(item, group);
    else this.selectItem(item, group.type);
  }

  protected onSelectKeyword(tip: HotelTipWord): void {
    if (tip.tipWordType !== 'Hotel') {
      this.selectItem(tip, tip.tipWordType);
      return;
    }
    this.leave(() => {
      void this.search.setHotelId(tip.hotelId!, this.search.pickedDays);
      return this.router.push('room-list');
    });
  }

  protected clearHistory(): void {
    this.choices.show(this.list().filter(({ type }) => type !== 'history'));
    this.http.deleteHistoryTipWords().subscribe({ error: () => undefined });
  }

  /** If one request fails, such as that for the brands, the page still shows the other groups. */
  private getCityInfo(cityCode: string): Observable<HotelKeywordGroup[]> {
    let failure: unknown;
    const orNothing = <T>(source: Observable<T>) =>
      source.pipe(
        take(1),
        catchError((error: unknown) => {
          failure = error;
          return of(null);
        }),
      );
    return forkJoin({
      history: orNothing(this.http.searchHistoryTipWords(cityCode)),
      brands: orNothing(this.brands.getAllBrand()),
      city: orNothing(this.cities.getCityBaseInfo(cityCode)),
    }).pipe(
      map(({ history, brands, city }) => {
        this.cityData = city;
        const groups = keywordGroups({
          history: history ?? [],
          brands: brands ?? [],
          city: city ?? undefined,
        });
        if (failure && !groups.length) throw failure;
        return groups;
      }),
    );
  }

  private onSelectHistory(entry: HotelTipWord): void {
    if (!entry.tipWordType) this.selectInputKeyWord(entry.name!);
    else if (entry.tipWordType === 'Brand')
      this.choose(() => this.search.updateBrands(entry.name!.split(',')));
    else this.onSelectKeyword(entry);
  }

  private selectInputKeyWord(text: string): void {
    void this.keyboard.hide();
    this.choose(() => this.search.updateKeyWord(text || undefined));
  }

  private selectItem(item: HotelTipWord, type: HotelTipWord['tipWordType']): void {
    const { name = '', code } = item;
    const isTypedOver = !!this.keyWord() && this.keyWord() !== this.search.keyWord;
    this.choose(() => {
      if (isTypedOver) this.search.forgetKeyWord();
      return type === 'Brand'
        ? this.search.updateBrands([name])
        : this.search.updateLocationParams({ name, code }, type, type === 'Poi' ? item : undefined);
    });
  }

  /** Opens the page with the stations of a metro line. */
  private onClickMore(line: HotelTipWord, data: HotelKeywordGroup): void {
    this.leave(() => {
      this.placeBefore = { position: this.search.searchParams?.condition?.position };
      this.condition.defaultTypeIndex = data.list.indexOf(line);
      const queryParams = { data, metros: this.cityData?.metros };
      return this.router.navigateForward('side-selector', true, { queryParams });
    });
  }

  private choose(write: () => unknown): void {
    this.leave(() => {
      this.isChosen = true;
      write();
      return this.router.back();
    });
  }

  /**
   * Opens another page or goes back, but only once: a second tap is ignored. So is a text that the user has
   * submitted right before a tap on a suggestion, because the search bar emits it half a second later.
   */
  private leave(go: () => Promise<unknown>): void {
    if (this.isPageActive()) void this.steps.run(go);
  }
}
