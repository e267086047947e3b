/*
 * Reads one hotel from the device storage, draws a map around it with a marker, and offers
 * navigation to it. The record is requested once, when the page is created, and the map is built
 * each time the page has been entered. If there is no map, `missing` holds the reason, and the
 * notice shown for it can start another attempt through `createMap`.
 */
import { Component, ElementRef, inject, signal, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { hotelMapInfoCacheKey } from '@app/core/constants';
import { baiduMap } from '@app/core/device/baidu-map';
import { StorageService } from '@app/core/session/storage.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { MapUtils } from '@app/shared/format/map-utils';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import type { HotelMapInfo } from '../../records';
import { MapGuideService } from './map-guide.service';
import { MapMissingComponent } from './map-missing.component';

/** Shows one hotel on the map. The page that opens the map writes the hotel to the device storage. */
@Component({
  selector: 'app-hotel-map',
  imports: [IonContent, MapMissingComponent, ThrottleClickDirective, TitleBarComponent],
  template: `
    <ion-header [barTitle]="hotel()?.hotelName ?? '酒店地图'" />
    <ion-content [scrollY]="false">
      <div #map id="map_div" class="map"></div>
      @if (missing(); as reason) {
        <app-map-missing [reason]="reason" (scriptLoaded)="createMap()" />
      }
      @if (hotel()) {
        <button type="button" class="guide" (throttleClick)="onOpenBdMap()">导航</button>
      }
    </ion-content>
  `,
  styleUrl: './_map.scss',
})
export class HotelMapPage {
  private readonly guide = inject(MapGuideService);
  private readonly map = viewChild.required<ElementRef<HTMLElement>>('map');
  /**
   * Kept as a promise, because both the constructor and `ionViewDidEnter` wait for it.
   */
  private readonly record = inject(StorageService).getValue<HotelMapInfo>(hotelMapInfoCacheKey);
  protected readonly hotel = signal<HotelMapInfo | undefined>(undefined);
  protected readonly missing = signal<'place' | 'script' | undefined>(undefined);

  constructor() {
    // Registered before `ionViewDidEnter` awaits the same promise, so `hotel` is already set when
    // `createMap` reads it.
    void this.record.then(record => this.hotel.set(record ?? undefined));
  }

  async ionViewDidEnter(): Promise<void> {
    await this.record;
    this.createMap();
  }

  /**
   * Also called by the notice once the map script has loaded, so it must be able to run
   * repeatedly.
   */
  protected createMap(): void {
    const hotel = this.hotel();
    if (!hotel) return;
    // Coordinates may be strings. An empty, missing or non-numeric one gives 0 or NaN and ends
    // here, and so does a coordinate of exactly 0.
    if (!Number(hotel.longitude) || !Number(hotel.latitude)) return this.missing.set('place');
    const element = this.map().nativeElement;
    // Removes the map of an earlier attempt. Otherwise its buttons would stay on the page.
    element.replaceChildren();
    const api = baiduMap();
    const map = MapUtils.createMap(element, hotel.longitude, hotel.latitude, 14);
    // A successful attempt sets undefined, which removes the notice of an earlier failure.
    this.missing.set(map ? undefined : 'script');
    if (api && map) {
      MapUtils.addMarker(map, new api.Point(Number(hotel.longitude), Number(hotel.latitude)));
    }
  }

  /**
   * Needs only the stored record, so navigation is offered even when the map could not be drawn.
   */
  protected onOpenBdMap(): void {
    const hotel = this.hotel();
    if (!hotel) return;
    const { hotelName: title, hotelAddress: content, latitude, longitude } = hotel;
    void this.guide.open({ title, content, latitude, longitude });
  }
}
