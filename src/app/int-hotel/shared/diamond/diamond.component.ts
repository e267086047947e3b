import { Component, computed, input } from '@angular/core';
import { HotelStarsComponent } from '@app/hotel/search/hotel-stars/hotel-stars.component';

/** Shows the diamonds (钻级) that rate an international hotel, or five grey ones if it has no rating. */
@Component({
  selector: 'app-diamond',
  imports: [HotelStarsComponent],
  template: `<app-hotel-stars [stars]="diamonds()" />`,
  styles: `
    app-hotel-stars {
      background-image: url('/assets/icon/hotel/diamond.svg');
    }
  `,
})
export class DiamondComponent {
  readonly diamondNumber = input<number | string | undefined>(0);
  protected readonly diamonds = computed(() => {
    const level = Math.floor(Number(this.diamondNumber()));
    return level > 0 ? Array<boolean>(level).fill(true) : Array<boolean>(5).fill(false);
  });
}
