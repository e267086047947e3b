import { baiduMap, BMapLabel, BMapMap, BMapPoint } from '@app/core/device/baidu-map';
import { escapeHtml } from '@app/core/feedback/escape-html';

export interface Coordinates {
  latitude: number;
  longitude: number;
}

const mean = (numbers: readonly number[]) =>
  numbers.length ? numbers.reduce((sum, number) => sum + number, 0) / numbers.length : 0;

/** Draws on the map. Without the map's script the functions return undefined and draw nothing. */
export const MapUtils = {
  createMap(
    /** Better the element than its id: another page in the stack may have an element with the same id. */
    element: string | HTMLElement,
    longitude: number | string,
    latitude: number | string,
    zoom: number,
  ): BMapMap | undefined {
    const api = baiduMap();
    if (!api) return undefined;
    const map = new api.Map(element);
    const center = new api.Point(Number(longitude), Number(latitude));
    map.centerAndZoom(center, zoom);
    map.enableScrollWheelZoom(true);
    map.enableInertialDragging();
    map.enableContinuousZoom();
    // The element may have grown since the map read its size.
    setTimeout(() => map.setCenter(center), 200);
    return map;
  },

  createMapLabel(text: string, position: BMapPoint, color: string): BMapLabel | undefined {
    const api = baiduMap();
    if (!api) return undefined;
    const label = new api.Label(escapeHtml(text), { position, offset: new api.Size(-15, -20) });
    label.setStyle({
      color,
      height: '20px',
      lineHeight: '20px',
      padding: '0 8px',
      border: 'none',
      borderRadius: '10px',
      backgroundColor: '#fff',
      fontSize: '12px',
      boxShadow: '0 1px 4px rgba(66, 134, 251, 0.5)',
    });
    return label;
  },

  /** The little triangle between a label and its place. */
  createMapLabelArrow(position: BMapPoint): BMapLabel | undefined {
    const api = baiduMap();
    if (!api) return undefined;
    const label = new api.Label('', { position, offset: new api.Size(0, 0) });
    label.setStyle({
      width: '0',
      height: '0',
      padding: '0',
      backgroundColor: 'transparent',
      border: 'none',
      borderTop: '5px solid #fff',
      borderLeft: '5px solid transparent',
      borderRight: '5px solid transparent',
    });
    return label;
  },

  /** Maps with a zoom control of their own pass false. */
  addMarker(map: BMapMap, point: BMapPoint, withControl = true): void {
    const api = baiduMap();
    if (!api) return;
    const size = new api.Size(30, 30);
    const icon = new api.Icon('/assets/icon/hotel/map-marker.svg', size, { imageSize: size });
    map.addOverlay(new api.Marker(point, { icon }));
    if (withControl) map.addControl(new api.NavigationControl());
  },

  /** The zoom control, in the upper right corner. */
  addTopRightControl(map: BMapMap, x = 10, y = 10): void {
    const api = baiduMap();
    if (!api) return;
    const topRight = 1;
    map.addControl(new api.NavigationControl({ anchor: topRight, offset: new api.Size(x, y) }));
  },

  /** Draws a circle of 2 km around a place. */
  addCircle(map: BMapMap, point: BMapPoint): void {
    const api = baiduMap();
    if (!api) return;
    const look = { fillColor: '#4286fb', fillOpacity: 0.1, strokeWeight: 1, strokeOpacity: 0.1 };
    map.addOverlay(new api.Circle(point, 2000, look));
  },

  getDistance: (map: BMapMap, a: BMapPoint, b: BMapPoint): number => map.getDistance(a, b),

  /** Empty from 100 km on. */
  formatDistance(metres: number): string {
    if (metres <= 1000) return `${metres.toFixed(2)}米`;
    return metres < 100_000 ? `${(metres / 1000).toFixed(2)}公里` : '';
  },

  getCenterPointFromListOfCoordinates(
    points: readonly { readonly latitude: number | string; readonly longitude: number | string }[],
  ): Coordinates {
    return {
      latitude: mean(points.map(point => Number(point.latitude))),
      longitude: mean(points.map(point => Number(point.longitude))),
    };
  },
};
