import { Component, computed, input, output } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { PlainYuanPipe } from '@app/shared/format/pipes/yuan.pipe';
import { OrvoImgComponent } from '@app/shared/ui/orvo-img/orvo-img.component';
import type { Hotel } from '../../records';
import { HotelDisplayHelper } from '../hotel-display-helper';
import { HotelStarsComponent } from '../hotel-stars/hotel-stars.component';

/**
 * A hotel in a list or on a map. The parent opens the hotel on a click on this element. The name is a button
 * for keyboard users; its click bubbles up to the parent.
 */
@Component({
  selector: 'app-hotel-list-item',
  imports: [HotelStarsComponent, OrvoImgComponent, PlainYuanPipe, ThrottleClickDirective],
  templateUrl: './hotel-list-item.component.html',
  styleUrl: './hotel-list-item.component.scss',
})
export class HotelListItemComponent {
  readonly hotel = input.required<Hotel>();
  readonly showAddressMap = output<Hotel>();

  protected readonly stars = computed(() => HotelDisplayHelper.getHotelStars(this.hotel()));
  protected readonly scoreInfo = computed(() => HotelDisplayHelper.getHotelScoreInfo(this.hotel()));
  protected readonly address = computed(() => HotelDisplayHelper.getHotelAddress(this.hotel()));
}
