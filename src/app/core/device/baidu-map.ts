import { Injectable } from '@angular/core';

/** The parts of the map API that the app uses. The map script defines them as `BMap`. */
export interface BaiduMapApi {
  Map: new (element: string | HTMLElement) => BMapMap;
  Point: new (longitude: number, latitude: number) => BMapPoint;
  Size: new (width: number, height: number) => BMapSize;
  Label: new (content: string, options?: { position?: BMapPoint; offset?: BMapSize }) => BMapLabel;
  Icon: new (url: string, size: BMapSize, options?: { imageSize?: BMapSize; anchor?: BMapSize }) => object;
  Marker: new (point: BMapPoint, options?: { icon?: object }) => object;
  Circle: new (
    center: BMapPoint,
    radius: number,
    options?: {
      fillColor?: string;
      fillOpacity?: number;
      strokeWeight?: number;
      strokeOpacity?: number;
    },
  ) => object;
  NavigationControl: new (options?: { anchor?: number; offset?: BMapSize }) => object;
  LocalCity: new () => { get(done: (city?: BMapLocalCity) => void): void };
  Geocoder: new () => {
    getPoint(address: string, done: (point: BMapPoint | null) => void, city?: string): void;
    getLocation(point: BMapPoint, done: (found: BMapAddress | null) => void): void;
  };
  Convertor: new () => {
    /** `status` is 0 if the points could be converted. */
    translate(
      points: BMapPoint[],
      from: number,
      to: number,
      done: (answer: { status: number; points?: BMapPoint[] }) => void,
    ): void;
  };
}

export interface BMapPoint {
  lng: number;
  lat: number;
}
/** Unknown parts of the address are empty strings. */
export interface BMapAddress {
  address: string;
  addressComponents: Record<'province' | 'city' | 'district' | 'street' | 'streetNumber', string>;
}
interface BMapSize {
  width: number;
  height: number;
}
export interface BMapLocalCity {
  name?: string;
  code?: number;
  center?: BMapPoint;
}
export interface BMapLabel {
  addEventListener(event: string, handler: () => void): void;
  setStyle(style: Record<string, string>): void;
}
export interface BMapMap {
  centerAndZoom(center: BMapPoint, zoom: number): void;
  setCenter(center: BMapPoint): void;
  enableScrollWheelZoom(on?: boolean): void;
  enableInertialDragging(): void;
  enableContinuousZoom(): void;
  addControl(control: object): void;
  addOverlay(overlay: object): void;
  getDistance(from: BMapPoint, to: BMapPoint): number;
}

interface MapPage {
  BMap?: BaiduMapApi;
  BMAP_PROTOCOL?: string;
  BMap_loadScriptTime?: number;
}

/** The map API, or undefined until its script has loaded. */
export const baiduMap = (): BaiduMapApi | undefined => (globalThis as MapPage).BMap;

/** After so many milliseconds without the map script, the app may load it again. */
const patience = 10_000;

@Injectable({ providedIn: 'root' })
export class BaiduMap {
  get api(): BaiduMapApi | undefined {
    return baiduMap();
  }

  /**
   * Starts loading the map script. `api` is set when it has loaded, which may never happen. Does nothing while the
   * script is already loading: a second one would replace the API of a map that the user already sees.
   */
  load(address: string): void {
    const page = globalThis as MapPage;
    if (Date.now() - (page.BMap_loadScriptTime ?? 0) < patience) return;
    page.BMAP_PROTOCOL = 'https';
    page.BMap_loadScriptTime = Date.now();
    const script = document.createElement('script');
    script.src = address;
    script.onerror = () => (page.BMap_loadScriptTime = undefined);
    const first = document.querySelector('script');
    if (first) first.before(script);
    else document.head.append(script);
  }
}
