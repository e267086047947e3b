// Replaces the map provider's script: the same names and calls, but it draws a plain street grid.
(() => {
  const tile = 256;
  // World pixels in the Web Mercator projection. The world is 256 × 2^zoom pixels wide, which is
  // 1,048,576 at zoom 12, and longitude 0 lies in the middle.
  const worldX = (lng, zoom) => ((lng + 180) / 360) * tile * 2 ** zoom;
  // Grows towards the south, as screen coordinates do: the equator is at half the world's height,
  // and northern latitudes have smaller values.
  const worldY = (lat, zoom) => {
    const sine = Math.sin((lat * Math.PI) / 180);
    return (0.5 - Math.log((1 + sine) / (1 - sine)) / (4 * Math.PI)) * tile * 2 ** zoom;
  };
  // Also accepts numbers given as text, such as "121.48".
  const pick = (value, fallback) => (Number.isFinite(Number(value)) ? Number(value) : fallback);

  class Point {
    constructor(lng, lat) {
      this.lng = pick(lng, 0);
      this.lat = pick(lat, 0);
    }
  }
  class Size {
    constructor(width, height) {
      this.width = width;
      this.height = height;
    }
  }
  // Something drawn at a point of the map. `Map.draw` converts the point to pixels from the
  // frame's top left corner and hands them to `place`, which subclasses can override.
  class Overlay {
    constructor(point, offset) {
      this.point = point;
      this.offset = offset ?? new Size(0, 0);
      this.element = document.createElement('div');
      this.element.style.cssText = 'position:absolute;white-space:nowrap;cursor:pointer';
    }
    addEventListener(name, handler) {
      this.element.addEventListener(name, event => {
        // The element lies inside the map's frame, so without this a click on an overlay would
        // also reach the click handlers of the map.
        event.stopPropagation();
        handler({ type: name, target: this, point: this.point });
      });
    }
    getPosition() {
      return this.point;
    }
    place(x, y) {
      this.element.style.left = `${x + this.offset.width}px`;
      this.element.style.top = `${y + this.offset.height}px`;
    }
  }
  class Label extends Overlay {
    constructor(content, options = {}) {
      super(options.position, options.offset);
      this.element.innerHTML = content;
      this.element.style.cssText += ';background:#fff;border:1px solid #f00;font-size:12px;padding:1px';
    }
    setStyle(style) {
      Object.assign(this.element.style, style);
    }
    setContent(content) {
      this.element.innerHTML = content;
    }
    setZIndex(index) {
      this.element.style.zIndex = index;
    }
  }
  class Icon {
    constructor(url, size, options = {}) {
      // The point of the icon, from its top left corner, that lies on the place.
      const anchor = options.anchor ?? new Size(size.width / 2, size.height / 2);
      Object.assign(this, { url, size, anchor, imageSize: options.imageSize ?? size });
    }
  }
  class Marker extends Overlay {
    constructor(point, options = {}) {
      const { size, anchor } = options.icon ?? new Icon('', new Size(20, 20));
      const offset = options.offset ?? new Size(0, 0);
      // Subtracting the anchor puts that spot of the icon, not its corner, on the point. The
      // default 20 × 20 icon has its anchor at (10, 10), so a point at pixel (100, 100) puts the
      // corner at (90, 90).
      super(point, new Size(offset.width - anchor.width, offset.height - anchor.height));
      this.element.style.width = `${size.width}px`;
      this.element.style.height = `${size.height}px`;
      this.element.style.background = options.icon
        ? `center/contain no-repeat url("${options.icon.url}")`
        : 'radial-gradient(circle, #f54a45 40%, transparent 45%)';
    }
  }
  class Circle extends Overlay {
    constructor(center, radius, options = {}) {
      super(center);
      this.radius = radius;
      // Pointer events pass through the circle, so it does not block clicks on the map below.
      this.element.style.cssText += `;border-radius:50%;pointer-events:none;background:${options.fillColor ?? '#4286fb'};opacity:${options.fillOpacity ?? 0.3}`;
    }
    /**
     * The radius is in metres, so the size is computed anew at each drawing. At zoom 12 on the
     * equator a pixel covers about 38.2 metres, and a radius of 1,000 metres gives a circle about
     * 52 pixels wide. Away from the equator a pixel covers less, and the circle grows.
     */
    place(x, y, map) {
      const metresPerPixel = (40075017 * Math.cos((this.point.lat * Math.PI) / 180)) / (tile * 2 ** map.zoom);
      const size = (2 * this.radius) / metresPerPixel;
      Object.assign(this.element.style, {
        width: `${size}px`,
        height: `${size}px`,
        left: `${x - size / 2}px`,
        top: `${y - size / 2}px`,
      });
    }
  }
  class NavigationControl {
    constructor(options = {}) {
      this.options = options;
    }
    attach(map) {
      // On phones, the buttons are in the lower right corner by default.
      const { anchor = 3, offset = new Size(10, 10) } = this.options;
      const box = document.createElement('div');
      // The anchor's number encodes the corner: 0 and 1 are at the top, 2 and 3 at the bottom, and
      // odd numbers are on the right.
      box.style.cssText = `position:absolute;z-index:10;${anchor < 2 ? 'top' : 'bottom'}:${offset.height}px;${anchor % 2 ? 'right' : 'left'}:${offset.width}px`;
      for (const [text, step] of [
        ['+', 1],
        ['−', -1],
      ]) {
        const button = document.createElement('button');
        button.textContent = text;
        button.style.cssText =
          'display:block;width:32px;height:32px;border:1px solid #ddd;background:#fff;font-size:18px';
        button.onclick = () => map.centerAndZoom(map.center, map.zoom + step);
        box.append(button);
      }
      map.frame.append(box);
    }
  }
  // Holds the centre, the zoom and the overlays. Changes of the view go through `centerAndZoom`,
  // which redraws. Inside this function the name hides JavaScript's built-in `Map`.
  class Map {
    constructor(element) {
      this.frame = typeof element === 'string' ? document.getElementById(element) : element;
      this.frame.style.cssText +=
        ';overflow:hidden;touch-action:none;background-color:#f2efe9;background-image:linear-gradient(#fff 6px,transparent 6px),linear-gradient(90deg,#fff 6px,transparent 6px);background-size:90px 90px';
      // Overlays and buttons are positioned absolutely, so the frame must be a positioned element;
      // otherwise they would be placed relative to some outer element.
      if (getComputedStyle(this.frame).position === 'static') this.frame.style.position = 'relative';
      this.overlays = [];
      this.center = new Point(0, 0);
      this.zoom = 12;
      let last;
      this.frame.addEventListener('pointerdown', event => (last = event));
      this.frame.addEventListener('pointermove', event => {
        // `last` is not reset when the pointer is released. The check of `buttons` is what stops
        // the map from following a mouse that moves without a pressed button.
        if (!last || !event.buttons) return;
        this.moveBy(last.clientX - event.clientX, last.clientY - event.clientY);
        last = event;
      });
    }
    centerAndZoom(center, zoom) {
      this.center = center;
      // Keeps the zoom between 3 and 19, so the buttons have no further effect at either end.
      this.zoom = Math.min(19, Math.max(3, zoom));
      this.draw();
    }
    setCenter(center) {
      this.centerAndZoom(center, this.zoom);
    }
    panTo(center) {
      this.setCenter(center);
    }
    /**
     * Moves the centre by screen pixels, with positive values going east and south. Longitude is
     * linear in pixels, but latitude needs the inverse of `worldY`. At zoom 12, 256 pixels to the
     * east are about 0.088 degrees.
     */
    moveBy(x, y) {
      const size = tile * 2 ** this.zoom;
      const lat =
        (180 / Math.PI) *
        Math.atan(Math.sinh(Math.PI * (1 - (2 * (worldY(this.center.lat, this.zoom) + y)) / size)));
      this.setCenter(new Point(this.center.lng + (x / size) * 360, lat));
    }
    getCenter() {
      return this.center;
    }
    getZoom() {
      return this.zoom;
    }
    enableScrollWheelZoom() {}
    enableInertialDragging() {}
    enableContinuousZoom() {}
    addControl(control) {
      control.attach(this);
    }
    addOverlay(overlay) {
      this.overlays.push(overlay);
      this.frame.append(overlay.element);
      // Gives the new element its position, which it would otherwise lack until the view changes.
      this.draw();
    }
    removeOverlay(overlay) {
      this.overlays = this.overlays.filter(other => other !== overlay);
      overlay.element.remove();
    }
    clearOverlays() {
      for (const overlay of this.overlays) overlay.element.remove();
      this.overlays = [];
    }
    addEventListener(name, handler) {
      this.frame.addEventListener(name, event => handler({ type: name, target: this, domEvent: event }));
    }
    /**
     * The great-circle distance in metres by the haversine formula; one degree of latitude gives
     * about 111,195 metres.
     */
    getDistance(from, to) {
      const rad = Math.PI / 180;
      const half =
        Math.sin(((to.lat - from.lat) * rad) / 2) ** 2 +
        Math.cos(from.lat * rad) * Math.cos(to.lat * rad) * Math.sin(((to.lng - from.lng) * rad) / 2) ** 2;
      return 2 * 6370996.81 * Math.asin(Math.sqrt(half));
    }
    draw() {
      // `left` and `top` are the world pixels of the frame's top left corner. Subtracting them
      // from a point's world pixels gives its place in the frame.
      const left = worldX(this.center.lng, this.zoom) - this.frame.clientWidth / 2;
      const top = worldY(this.center.lat, this.zoom) - this.frame.clientHeight / 2;
      // The street pattern repeats every 90 pixels, so shifting it by the remainder makes it move
      // along with the overlays. This number must match the `background-size` set in the
      // constructor.
      this.frame.style.backgroundPosition = `${-(left % 90)}px ${-(top % 90)}px`;
      for (const overlay of this.overlays) {
        // A label created without a position has no point and is skipped.
        if (!overlay.point) continue;
        overlay.place(
          worldX(overlay.point.lng, this.zoom) - left,
          worldY(overlay.point.lat, this.zoom) - top,
          this,
        );
      }
    }
  }

  const cities = {
    北京: [116.404, 39.915],
    上海: [121.48, 31.236],
    广州: [113.271, 23.135],
    深圳: [114.064, 22.548],
    杭州: [120.219, 30.259],
    成都: [104.071, 30.576],
    武汉: [114.311, 30.598],
    西安: [108.946, 34.347],
  };
  class LocalCity {
    get(done) {
      // The answer comes after the call has returned, as it would from a network service. The
      // other lookups below do the same.
      setTimeout(() => done({ name: '深圳市', code: 340, center: new Point(...cities['深圳']), level: 12 }));
    }
  }
  class Geocoder {
    getPoint(address, done, city = '') {
      // Finds a place just by a known city name in the text, and answers with that city's centre.
      // If two names occur, the one listed first in `cities` counts; if none does, the answer is
      // null.
      const known = Object.keys(cities).find(name => `${city}${address}`.includes(name));
      setTimeout(() => done(known ? new Point(...cities[known]) : null));
    }
    getLocation(point, done) {
      // A point belongs to a city if it is less than half a degree from its centre. Elsewhere the
      // lookup answers null, and the address parts built below go unused.
      const isNear = ([lng, lat]) => Math.hypot(lng - point.lng, lat - point.lat) < 0.5;
      const city = Object.keys(cities).find(name => isNear(cities[name]));
      const parts = { province: '', city: `${city}市`, district: '', street: '人民路', streetNumber: '88号' };
      const address = parts.city + parts.street + parts.streetNumber;
      setTimeout(() =>
        done(city ? { point, address, addressComponents: parts, surroundingPois: [], business: '' } : null),
      );
    }
  }
  /** Converts the coordinates of GPS (1) to those of the maps (5), roughly as far apart as in Shanghai. */
  class Convertor {
    translate(points, from, to, done) {
      const answer =
        from === 1 && to === 5
          ? { status: 0, points: points.map(({ lng, lat }) => new Point(lng + 0.011, lat + 0.004)) }
          : { status: 21 };
      // For other pairs of coordinate systems the answer has no `points`, so callers must look at
      // `status` first.
      setTimeout(() => done(answer));
    }
  }
  window.BMAP_ANCHOR_TOP_LEFT = 0;
  window.BMAP_ANCHOR_TOP_RIGHT = 1;
  window.BMap = {
    Map,
    Point,
    Size,
    Label,
    Icon,
    Marker,
    Circle,
    NavigationControl,
    LocalCity,
    Geocoder,
    Convertor,
  };
})();
