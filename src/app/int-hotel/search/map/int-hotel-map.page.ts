/*
 * Draws a Baidu map with either one marked hotel and its names, or a price label for each hotel of
 * a list. The query parameters decide between these modes once, when the page is created. After
 * the view has entered, `draw` runs the method for the mode, and both methods get their map from
 * `startMap`, which also records why a map is missing. The `hotel` signal connects the parts:
 * storage or a tapped label fills it, and the card and the map guide read it.
 */
import { Component, DestroyRef, ElementRef, computed, inject, signal, viewChild } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { intHotelMapInfoCacheKey } from '@app/core/constants';
import { type BMapMap, baiduMap } from '@app/core/device/baidu-map';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { RouterService } from '@app/core/navigation/router.service';
import { StorageService } from '@app/core/session/storage.service';
import { HotelMapCardComponent } from '@app/hotel/search/map/card/hotel-map-card.component';
import { MapGuideService } from '@app/hotel/search/map/map-guide.service';
import { MapMissingComponent } from '@app/hotel/search/map/map-missing.component';
import { PriceLabels } from '@app/hotel/search/map/price-labels';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { MapUtils } from '@app/shared/format/map-utils';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { DiamondComponent } from '../../shared/diamond/diamond.component';
import type { IntHotelMapInfo } from '../../records';

type Place = Pick<IntHotelMapInfo, 'longitude' | 'latitude'>;

/**
 * A coordinate that is missing, empty, zero or not numeric counts as no place, because `Number`
 * turns it into 0 or NaN.
 */
const isPlaced = ({ longitude, latitude }: Place): boolean => !!Number(longitude) && !!Number(latitude);

/**
 * Shows the hotels in the query parameter `hotelList`. Without this parameter, shows a single hotel, which
 * the previous page has stored on the device.
 */
@Component({
  selector: 'app-int-hotel-map',
  imports: [
    CustomBackButtonComponent,
    DiamondComponent,
    HotelMapCardComponent,
    IonContent,
    MapMissingComponent,
    ThrottleClickDirective,
  ],
  templateUrl: './int-hotel-map.page.html',
  styleUrl: './int-hotel-map.page.scss',
})
export class IntHotelMapPage {
  private readonly router = inject(RouterService);
  private readonly guide = inject(MapGuideService);
  private readonly storage = inject(StorageService);
  private readonly element = viewChild.required<ElementRef<HTMLElement>>('map');
  private readonly params = inject(ActivatedRoute).snapshot.queryParams;
  /**
   * Anything but an array counts as no list. An empty array has the same effect, since `isSingle`
   * tests the length.
   */
  private readonly hotelList: readonly IntHotelMapInfo[] = Array.isArray(this.params['hotelList'])
    ? this.params['hotelList']
    : [];
  /**
   * Requested once, when the page is created, and awaited in `ionViewDidEnter`. Later drawing uses
   * the `hotel` signal instead.
   */
  private readonly record = this.storage.getValue<IntHotelMapInfo>(intHotelMapInfoCacheKey);
  private map?: BMapMap;

  protected readonly isSingle = !this.hotelList.length;
  /**
   * The stored hotel in single mode, or the hotel whose label was chosen last in list mode.
   * Undefined until then.
   */
  protected readonly hotel = signal<IntHotelMapInfo | undefined>(undefined);
  /**
   * The reason why no map is shown: 'place' without usable coordinates, 'script' if
   * `MapUtils.createMap` gave no map.
   */
  protected readonly missing = signal<'place' | 'script' | undefined>(undefined);
  /**
   * Whether the map shows the card of a hotel. Not if the page of this hotel opened the map, because a tap on
   * the card would only lead back there.
   */
  private readonly isCardAllowed = signal(this.params['from'] !== 'detail');
  protected readonly card = computed(() => (this.isCardAllowed() ? this.hotel() : undefined));

  constructor() {
    // The stored hotel lasts no longer than the page, so that it can't turn up on a later visit.
    inject(DestroyRef).onDestroy(() => void this.storage.remove(intHotelMapInfoCacheKey));
  }

  async ionViewDidEnter(): Promise<void> {
    // Ionic calls this method again when the user returns to the page. The existing map is kept
    // then, but a failed attempt is repeated.
    if (this.map) return;
    // Must be finished before `draw`, because `createMap` reads the signal and does nothing
    // without a hotel.
    if (this.isSingle) this.hotel.set((await this.record) ?? undefined);
    this.draw();
  }

  protected draw(): void {
    if (this.isSingle) this.createMap();
    else this.createMaplist();
  }

  protected onOpenBdMap(): void {
    const hotel = this.hotel();
    if (!hotel) return;
    const { hotelName: title, address: content, latitude, longitude } = hotel;
    void this.guide.open({ title, content, latitude, longitude });
  }

  protected goToDetail({ hotelId }: IntHotelMapInfo): void {
    // The page that opened the map is still in the history, so going back avoids a second copy of
    // it.
    if (this.params['from'] === 'detail') void this.router.back();
    else void this.router.pushBeside('int-hotel-detail', { queryParams: { hotelId, fromPage: 'map' } });
  }

  private createMap(): void {
    const hotel = this.hotel();
    if (!hotel) return;
    const api = baiduMap();
    // Runs before the check of `api`, so that `missing` is set even if `baiduMap` returns nothing.
    // Zoom 14 shows a smaller area than the 12 of the list.
    const map = this.startMap(hotel, 14);
    if (!api || !map) return;
    const position = new api.Point(Number(hotel.longitude), Number(hotel.latitude));
    MapUtils.addMarker(map, position, false);
    // The label content is HTML, as the line break shows, so each name is escaped before joining.
    // A hotel with a single name gets no break.
    const names = [hotel.hotelNameCn, hotel.hotelName].filter(Boolean).map(name => escapeHtml(name));
    const label = new api.Label(names.join('<br>'), { position, offset: new api.Size(-25, -32) });
    label.setStyle({
      // Shows the label above the marker. Long hotel names wrap, so that they fit on a phone.
      width: 'max-content',
      maxWidth: '200px',
      whiteSpace: 'normal',
      transform: 'translateY(-100%)',
      color: 'white',
      padding: '4px 8px',
      border: 'none',
      borderRadius: '4px',
      backgroundColor: 'rgba(50, 50, 50, 0.75)',
    });
    map.addOverlay(label);
  }

  private createMaplist(): void {
    const api = baiduMap();
    // Hotels without coordinates neither shift the centre of the map nor get a label.
    const placed = this.hotelList.filter(isPlaced);
    const map = this.startMap(MapUtils.getCenterPointFromListOfCoordinates(placed), 12);
    if (!api || !map) return;
    const labels = new PriceLabels(map, '#4286fb');
    for (const hotel of placed) {
      const point = new api.Point(Number(hotel.longitude), Number(hotel.latitude));
      labels.add(point, hotel.minPrice, () => {
        this.hotel.set(hotel);
        // The card starts out hidden if `from` is 'detail'. Choosing a label allows it from then
        // on.
        this.isCardAllowed.set(true);
      });
    }
  }

  private startMap(place: Place, zoom: number): BMapMap | undefined {
    // `void` makes the result undefined, so the reason is recorded and the caller gets no map.
    if (!isPlaced(place)) return void this.missing.set('place');
    const { longitude, latitude } = place;
    this.map = MapUtils.createMap(this.element().nativeElement, longitude, latitude, zoom);
    // Success also clears the reason left by an earlier failed attempt.
    this.missing.set(this.map ? undefined : 'script');
    if (this.map) MapUtils.addTopRightControl(this.map, 15, 50);
    return this.map;
  }
}
