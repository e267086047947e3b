import { Component, computed, input } from '@angular/core';
import { HotelStarsComponent } from '@app/hotel/search/hotel-stars/hotel-stars.component';

/**
 * Shows the diamonds (钻级) of an international hotel, which rate it as stars do. Five grey ones mean that the
 * hotel has no rating.
 */
@Component({
  selector: 'app-diamond',
  imports: [HotelStarsComponent],
  template: `<app-hotel-stars [stars]="diamonds()" />`,
})
export class DiamondComponent {
  readonly diamondNumber = input<number | string | undefined>(0);
  protected readonly diamonds = computed(() => {
    const level = Math.floor(Number(this.diamondNumber()));
    return level > 0 ? Array<boolean>(level).fill(true) : Array<boolean>(5).fill(false);
  });
}
