import { Injectable } from '@angular/core';

/** The parts of the map API that the app uses. The map script defines them as `BMap`. */
export interface BaiduMapApi {
  Map: new (element: string | HTMLElement) => BMapMap;
  Point: new (longitude: number, latitude: number) => BMapPoint;
  Size: new (width: number, height: number) => BMapSize;
  Label: new (content: string, options?: { position?: BMapPoint; offset?: BMapSize }) => BMapLabel;
  Icon: new (url: string, size: BMapSize, options?: { imageSize?: BMapSize; anchor?: BMapSize }) => BMapIcon;
  Marker: new (point: BMapPoint, options?: { icon?: BMapIcon; offset?: BMapSize }) => BMapOverlay;
  Circle: new (
    center: BMapPoint,
    radius: number,
    options?: {
      fillColor?: string;
      fillOpacity?: number;
      strokeColor?: string;
      strokeWeight?: number;
      strokeOpacity?: number;
    },
  ) => BMapOverlay;
  NavigationControl: new (options?: { anchor?: number; offset?: BMapSize }) => BMapControl;
  LocalCity: new () => { get(done: (city?: BMapLocalCity) => void): void };
  Geocoder: new () => {
    getPoint(address: string, done: (point: BMapPoint | null) => void, city?: string): void;
  };
}

export interface BMapPoint {
  lng: number;
  lat: number;
}
export interface BMapSize {
  width: number;
  height: number;
}
export interface BMapLocalCity {
  name?: string;
  code?: number;
  center?: BMapPoint;
}
export type BMapIcon = object;
export type BMapControl = object;
export interface BMapOverlay {
  addEventListener(event: string, handler: (event: unknown) => void): void;
}
export interface BMapLabel extends BMapOverlay {
  setStyle(style: Record<string, string>): void;
}
export interface BMapMap {
  centerAndZoom(center: BMapPoint, zoom: number): void;
  setCenter(center: BMapPoint): void;
  panTo(center: BMapPoint): void;
  enableScrollWheelZoom(on?: boolean): void;
  enableInertialDragging(): void;
  enableContinuousZoom(): void;
  addControl(control: BMapControl): void;
  addOverlay(overlay: BMapOverlay): void;
  removeOverlay(overlay: BMapOverlay): void;
  clearOverlays(): void;
  getDistance(from: BMapPoint, to: BMapPoint): number;
  addEventListener(event: string, handler: (event: unknown) => void): void;
}

interface MapPage {
  BMap?: BaiduMapApi;
  BMAP_PROTOCOL?: string;
  BMap_loadScriptTime?: number;
}

/** The map API, or undefined until its script has loaded. */
export const baiduMap = (): BaiduMapApi | undefined => (globalThis as MapPage).BMap;

@Injectable({ providedIn: 'root' })
export class BaiduMap {
  get api(): BaiduMapApi | undefined {
    return baiduMap();
  }

  /** Starts loading the map script. `api` is set when it has loaded, which may never happen. */
  load(address: string): void {
    const page = globalThis as MapPage;
    page.BMAP_PROTOCOL = 'https';
    page.BMap_loadScriptTime = Date.now();
    const script = document.createElement('script');
    script.src = address;
    const first = document.querySelector('script');
    if (first) first.before(script);
    else document.head.append(script);
  }
}
