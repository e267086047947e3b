import { baiduMap, BMapLabel, BMapMap, BMapPoint } from '@app/core/device/baidu-map';
import { escapeHtml } from '@app/core/feedback/escape-html';

export interface Coordinates {
  latitude: number;
  longitude: number;
}

const mean = (numbers: readonly number[]) =>
  numbers.length ? numbers.reduce((sum, number) => sum + number, 0) / numbers.length : 0;

/**
 * Draws hotel maps. If the map script couldn't be loaded, these functions do nothing and return undefined.
 */
export const MapUtils = {
  createMap(
    /** Pass the element rather than its id, since another open page may have an element with the same id. */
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
    // The map reads its size at once, but the element may still grow. Center the map again afterwards.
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

  /** Creates the small triangle that points from a label to its place on the map. */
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

  /** Marks a place on the map. Pass `withControl` false if the page adds its own zoom buttons. */
  addMarker(map: BMapMap, point: BMapPoint, withControl = true): void {
    const api = baiduMap();
    if (!api) return;
    const size = new api.Size(30, 30);
    // The tip of the pin. Without it, the middle of the icon would lie on the place.
    const anchor = new api.Size(15, 29);
    const icon = new api.Icon('/assets/icon/hotel/map-marker.svg', size, { imageSize: size, anchor });
    map.addOverlay(new api.Marker(point, { icon }));
    if (withControl) MapUtils.addTopRightControl(map);
  },

  /** Adds zoom buttons in the upper right corner of the map. */
  addTopRightControl(map: BMapMap, x = 10, y = 10): void {
    const api = baiduMap();
    if (!api) return;
    const topRight = 1;
    map.addControl(new api.NavigationControl({ anchor: topRight, offset: new api.Size(x, y) }));
  },

  addCircle(map: BMapMap, point: BMapPoint): void {
    const api = baiduMap();
    if (!api) return;
    const look = { fillColor: '#4286fb', fillOpacity: 0.1, strokeWeight: 1, strokeOpacity: 0.1 };
    map.addOverlay(new api.Circle(point, 2000, look));
  },

  getDistance: (map: BMapMap, a: BMapPoint, b: BMapPoint): number => map.getDistance(a, b),

  /** Formats a distance. Returns an empty text for 100 km and more. */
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
