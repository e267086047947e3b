import { Component, ElementRef, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { Subscription, filter, take } from 'rxjs';
import { type BMapMap, baiduMap } from '@app/core/device/baidu-map';
import { LoadingService, backAllowed } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { GeoLocationService } from '@app/core/location/geo-location.service';
import { getLogger } from '@app/core/logging/logger';
import { injectLeavePage } from '@app/core/navigation/leave-page';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { MapUtils } from '@app/shared/format/map-utils';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { FrontHotelSearchHttpService } from '../../../front-hotel-search-http.service';
import type { Hotel, HotelSearchResult } from '../../../records';
import { queryOf } from '../../hotel-list/hotel-query.service';
import { HotelSearchService } from '../../hotel-search.service';
import { MapHotelInfoComponent } from '../card/map-hotel-info.component';
import { MapMissingComponent } from '../map-missing.component';
import { PriceLabels } from '../price-labels';

/**
 * The map that opens from the hotel list. Shows up to ten hotels with their prices: those to which the user
 * has scrolled in the list. If the user then changes the dates on the page of a hotel, the map shows the
 * results of a new search instead.
 */
@Component({
  selector: 'app-hotel-map-list',
  imports: [
    IonContent,
    MapHotelInfoComponent,
    MapMissingComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  template: `
    <ion-header barTitle="酒店地图" />
    <ion-content [scrollY]="false">
      <div #map id="map_list" class="map"></div>
      @if (missing(); as reason) {
        <app-map-missing [reason]="reason" (scriptLoaded)="createMap()" />
      }
      <button type="button" class="locate" aria-label="当前位置" (throttleClick)="onClickLocate()">
        <img src="assets/icon/hotel/locate.svg" alt="" />
      </button>
      @if (selected(); as hotel) {
        <app-map-hotel-info
          class="card"
          role="group"
          tabindex="-1"
          [hotel]="hotel"
          (throttleClick)="onShowHotelDetail(hotel)"
        />
      }
    </ion-content>
  `,
  styleUrl: '../_map.scss',
})
export class HotelMapListPage {
  private readonly search = inject(HotelSearchService);
  private readonly router = inject(RouterService);
  private readonly location = inject(GeoLocationService);
  private readonly toast = inject(ToastService);
  private readonly element = viewChild.required<ElementRef<HTMLElement>>('map');
  private readonly http = inject(FrontHotelSearchHttpService);
  private readonly loading = inject(LoadingService);
  private readonly logger = getLogger('HotelMapListPage');
  private readonly leave = injectLeavePage();
  private readonly untilDestroyed = takeUntilDestroyed<HotelSearchResult>();
  private hotels = this.search.searchContext.hotelList ?? [];
  private stay = this.stayOfSearch();
  private map?: BMapMap;
  private locating?: Subscription;

  protected readonly selected = signal<Hotel | undefined>(undefined);
  protected readonly missing = signal<'place' | 'script' | undefined>(undefined);

  ionViewDidEnter(): void {
    if (this.stay !== this.stayOfSearch()) this.searchAnew();
    else if (!this.map) this.createMap();
  }

  protected createMap(): void {
    // Hotels without a position are left out: the map would show them in the sea.
    const placed = this.hotels.filter(({ coordinates }) => coordinates?.lon && coordinates.lat);
    const center = placed[0]?.coordinates;
    if (!center) return this.missing.set('place');
    const element = this.element().nativeElement;
    // Removes the map of an earlier search. Otherwise its buttons would stay on the page.
    element.replaceChildren();
    this.map = MapUtils.createMap(element, center.lon, center.lat, 13);
    this.missing.set(this.map ? undefined : 'script');
    const api = baiduMap();
    if (!this.map || !api) return;
    MapUtils.addTopRightControl(this.map);
    MapUtils.addMarker(this.map, new api.Point(center.lon, center.lat), false);
    const labels = new PriceLabels(this.map, '#3642FF');
    const [selectFirst] = placed.map((hotel, index) => {
      const point = new api.Point(hotel.coordinates!.lon, hotel.coordinates!.lat);
      const choose = () => {
        this.selected.set(hotel);
        this.map?.setCenter(point);
      };
      return labels.add(point, hotel.minPrice, choose, index === 0);
    });
    selectFirst();
  }

  protected onShowHotelDetail({ hotelId }: Hotel): void {
    void this.search.setHotelId(hotelId!);
    void this.router.navigateForward('list/room-list', true);
  }

  private stayOfSearch(): string {
    const { checkInDate, checkOutDate } = this.search.searchParams ?? {};
    return `${checkInDate} ${checkOutDate}`;
  }

  /**
   * Searches again after the user has changed the dates. If there are no hotels, goes back to the hotel list,
   * which runs the same search and shows the reason.
   */
  private searchAnew(): void {
    this.stay = this.stayOfSearch();
    this.loading
      .cover('查询中...', this.http.searchHotels(queryOf(this.search.searchParams)), backAllowed)
      .pipe(this.untilDestroyed)
      .subscribe({
        next: ({ hotels = [] }) => {
          if (!hotels.length) return void this.leave();
          this.hotels = hotels;
          this.selected.set(undefined);
          this.createMap();
        },
        error: (error: unknown) => {
          this.logger.warn('searchHotels', error);
          void this.leave();
        },
      });
  }

  /**
   * Moves the map to the user's position. If the app already knows a position, it uses that one and doesn't
   * wait for the device.
   */
  protected onClickLocate(): void {
    this.locating?.unsubscribe();
    this.locating = this.location
      .getAddressInfo()
      .pipe(
        filter(
          ({ address }) =>
            'longitude' in address && !!Number(address.longitude) && !!Number(address.latitude),
        ),
        take(1),
      )
      .subscribe(({ address }) => {
        const api = baiduMap();
        if (!this.map || !api || !('longitude' in address)) return;
        const point = new api.Point(Number(address.longitude), Number(address.latitude));
        this.map.setCenter(point);
        MapUtils.addCircle(this.map, point);
        MapUtils.addMarker(this.map, point, false);
      });
    // If the device finds no position, stop waiting and inform the user.
    const { locating } = this;
    void this.location.getLocationByBaiduSdk().finally(() => {
      if (locating.closed) return;
      locating.unsubscribe();
      void this.toast.showToast('定位失败，请检查网络和定位权限');
    });
  }
}
