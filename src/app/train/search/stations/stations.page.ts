import { Component, computed, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { combineLatest } from 'rxjs';
import { RecentPickKeys } from '@app/core/constants/cache-keys';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { RouterService } from '@app/core/navigation/router.service';
import { StorageService } from '@app/core/session/storage.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import type { TrainCityRecord } from '@app/shared/resources/records';
import { injectReferenceList } from '@app/shared/resources/reference-list';
import { getStationsByCityName } from '@app/shared/resources/station-of-city';
import type { CityIndexItem } from '@app/shared/ui/city-index-bar/city-groups';
import { CityIndexBarComponent } from '@app/shared/ui/city-index-bar/city-index-bar.component';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { OrvoSearchBarComponent } from '@app/shared/ui/orvo-search-bar/orvo-search-bar.component';
import type { TrainStationChoice } from '../../search-records';
import { TrainStationSelectService } from '../train-station-select.service';
import { createSearchResultByStation, searchStations, withRecentStation } from './station-search';
import { TrainCityResourceService } from './train-city-resource.service';
import { TrainStationResourceService } from './train-station-resource.service';

const asOptions = <T extends { code: string; name: string; pinyinName?: string }>(
  records: readonly T[] = [],
): CityIndexItem<T>[] =>
  records.map(record => ({
    key: record.code,
    value: record.name,
    letter: record.pinyinName,
    extraInfo: record,
  }));

/** The page on which the user chooses a station or a city as departure or arrival. */
@Component({
  selector: 'app-stations',
  imports: [
    CityIndexBarComponent,
    CustomBackButtonComponent,
    ErrorStatusComponent,
    IonContent,
    IonHeader,
    IonToolbar,
    OrvoSearchBarComponent,
    ThrottleClickDirective,
  ],
  templateUrl: './stations.page.html',
  styleUrl: '../../../shared/ui/city-index-bar/search-results.scss',
})
export class StationsPage {
  private readonly selection = inject(TrainStationSelectService);
  private readonly storage = inject(StorageService);
  private readonly alert = inject(AlertService);
  private readonly router = inject(RouterService);

  /**
   * True if the user is choosing the departure. The page then shows the recent departures, otherwise the
   * recent arrivals. After a reload it always shows the arrivals, because `queryParams` then contains text.
   */
  private readonly isDeparture = inject(ActivatedRoute).snapshot.queryParams['isDeparture'] === true;
  private readonly historyKey = RecentPickKeys[this.isDeparture ? 'departureStation' : 'arrivalStation'];

  private readonly cityResource = inject(TrainCityResourceService);
  private readonly stationResource = inject(TrainStationResourceService);
  /**
   * The lists of cities and of stations. Choosing a city needs both, because trains are searched by one of
   * its stations.
   */
  protected readonly lists = injectReferenceList([this.cityResource, this.stationResource], () =>
    combineLatest([this.cityResource.getCityGroup(), this.stationResource.getStationRefresh()]),
  );
  private readonly group = computed(() => this.lists.records()?.[0]);
  private readonly stations = computed(() => this.lists.records()?.[1]);
  private readonly history = signal<readonly TrainStationChoice[]>([]);
  private readonly keyword = signal('');
  private hasChosen = false;

  protected readonly historyOptions = computed(() => asOptions(this.history()));
  protected readonly hotOptions = computed(() => asOptions(this.group()?.hotCities));
  protected readonly cityOptions = computed(() => asOptions(this.group()?.cities));
  protected readonly isSearching = computed(() => !!this.keyword() && !!this.stations());
  protected readonly searchResult = computed(() =>
    this.isSearching() ? searchStations(this.stations() ?? [], this.keyword()) : [],
  );
  /** Loading or error status, shown in place of the lists; empty if the lists are shown. */
  protected readonly listStatus = computed(
    () =>
      this.lists.status() || (this.group()?.cities.length && this.stations()?.length ? '' : 'searchNotFound'),
  );

  async ionViewWillEnter(): Promise<void> {
    this.hasChosen = false;
    this.history.set((await this.storage.getValue<TrainStationChoice[]>(this.historyKey)) ?? []);
  }

  protected handleInput(text = ''): void {
    this.keyword.set(text.trim());
  }

  /**
   * Called when the user taps a station or city among the recent choices. Looks it up in the current lists,
   * because it may have got another code or may no longer exist.
   */
  protected selectHistory({ extraInfo }: CityIndexItem): void {
    const { code, name, wasCity } = extraInfo as TrainStationChoice;
    const [cities, stations] = [this.group()?.cities, this.stations()];
    if (!cities || !stations) return;
    const find = <T extends { code: string; name: string }>(list: readonly T[]) =>
      list.find(one => one.code === code) ?? list.find(one => one.name === name);
    if (wasCity) {
      const city = find(cities);
      if (city) return this.selectCity(city);
    } else {
      const station = find(stations);
      if (station) return this.choose(createSearchResultByStation(station));
    }
    void this.alert.showMessageAlert(
      `缓存的城市【${escapeHtml(name)}(${wasCity ? '城市' : '车站'})】已失效，请重新选择！`,
    );
    this.keepHistory(this.history().filter(one => one.code !== code));
  }

  protected selectIndexCity({ extraInfo }: CityIndexItem): void {
    this.selectCity(extraInfo as TrainCityRecord);
  }

  protected selectStation(station: TrainStationChoice): void {
    this.choose({ ...station, stationCode: station.code });
  }

  private selectCity(city: TrainCityRecord): void {
    const stations = this.stations();
    if (!stations) return;
    const station = getStationsByCityName(city, stations);
    if (!station) {
      return void this.alert.showMessageAlert('当前城市下，不存在火车站，请选择具体火车站站点');
    }
    const { code, name, id } = city;
    this.choose({ code, name, id, wasCity: true, stationCode: station.code });
  }

  /** Accepts only the first tap. A second one during the page transition would navigate back once more. */
  private choose(choice: TrainStationChoice): void {
    if (this.hasChosen) return;
    this.hasChosen = true;
    this.keepHistory(withRecentStation(this.history(), choice));
    this.selection.updateSelectedStation(choice);
    void this.router.back();
  }

  private keepHistory(history: readonly TrainStationChoice[]): void {
    this.history.set(history);
    void this.storage.saveValue(this.historyKey, history);
  }
}
