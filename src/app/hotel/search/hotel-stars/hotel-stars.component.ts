/*
 * Draws one 13 px star for each entry of `stars` by making the host wider over a repeating
 * background picture. Only the first entry decides whether they are grey.
 */
import { Component, computed, input } from '@angular/core';

/** The stars of a hotel, as calculated by `getHotelStars`: grey for an unknown level. */
@Component({
  selector: 'app-hotel-stars',
  template: '',
  styles: `
    :host {
      display: inline-block;
      height: 13px;
      background: url('/assets/icon/hotel/score.svg') 0 0 / 13px;
      vertical-align: -2px;
    }
    :host(.pale) {
      filter: grayscale(1) opacity(0.35);
    }
  `,
  host: {
    role: 'img',
    '[attr.aria-label]': 'label()',
    '[style.width.px]': '13 * stars().length',
    '[class.pale]': '!stars()[0]',
  },
})
export class HotelStarsComponent {
  readonly stars = input.required<readonly boolean[]>();
  /**
   * Three entries starting with true give "3星/钻".
   */
  protected readonly label = computed(() => (this.stars()[0] ? `${this.stars().length}星/钻` : '未评级'));
}
