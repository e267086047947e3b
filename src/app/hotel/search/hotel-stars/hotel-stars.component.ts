import { Component, computed, input } from '@angular/core';

/** The stars of a hotel, as `getHotelStars` tells them: pale for a level that we don't know. */
@Component({
  selector: 'app-hotel-stars',
  template: `
    @for (isLit of stars(); track $index) {
      <img src="assets/icon/hotel/score.svg" alt="" [class.pale]="!isLit" />
    }
  `,
  styles: `
    :host {
      display: inline-flex;
      vertical-align: -2px;
    }
    img {
      width: 13px;
      height: 13px;
    }
    .pale {
      filter: grayscale(1) opacity(0.35);
    }
  `,
  host: { role: 'img', '[attr.aria-label]': 'label()' },
})
export class HotelStarsComponent {
  readonly stars = input.required<readonly boolean[]>();
  protected readonly label = computed(() => (this.stars()[0] ? `${this.stars().length}星/钻` : '未评级'));
}
