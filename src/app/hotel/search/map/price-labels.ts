import type { BMapLabel, BMapMap, BMapPoint } from '@app/core/device/baidu-map';
import { MapUtils } from '@app/shared/format/map-utils';
import { yuanText } from '@app/shared/format/money';

/** The price labels of hotels on a map. The selected one is highlighted. */
export class PriceLabels {
  private readonly all: { label: BMapLabel; arrow: BMapLabel }[] = [];

  constructor(
    private readonly map: BMapMap,
    private readonly color: string,
  ) {}

  /**
   * Adds the price label of a hotel to the map. Returns a function that selects the hotel, as a tap on its
   * label does. Pass `hasMarker` if there is a marker on the place: the label then stands above it.
   */
  add(
    point: BMapPoint,
    minPrice: number | string | undefined,
    choose: () => void,
    hasMarker = false,
  ): () => void {
    const label = MapUtils.createMapLabel(
      Number(minPrice) ? yuanText(minPrice) : '暂无报价',
      point,
      this.color,
    );
    const arrow = MapUtils.createMapLabelArrow(point);
    if (!label || !arrow) return choose;
    if (hasMarker) for (const part of [label, arrow]) part.setStyle({ margin: '-34px 0 0 -5px' });
    const tap = () => {
      this.highlight(label);
      choose();
    };
    label.addEventListener('click', tap);
    this.map.addOverlay(label);
    this.map.addOverlay(arrow);
    this.all.push({ label, arrow });
    return tap;
  }

  private highlight(chosen: BMapLabel): void {
    for (const { label, arrow } of this.all) {
      const isChosen = label === chosen;
      const background = isChosen ? this.color : 'white';
      label.setStyle({
        color: isChosen ? 'white' : this.color,
        backgroundColor: background,
        zIndex: isChosen ? '1' : '0',
      });
      arrow.setStyle({ borderTop: `5px solid ${background}` });
    }
  }
}
