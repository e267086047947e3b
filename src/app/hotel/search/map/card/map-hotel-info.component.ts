/*
 * Turns a `Hotel` record into the plain inputs of `app-hotel-map-card` and adds stars and score as
 * its content. The derived values are computed from the `hotel` input, so they follow when another
 * hotel is passed to the same card.
 */
import { Component, computed, input } from '@angular/core';
import { TextPipe } from '@app/shared/format/pipes/text.pipe';
import type { Hotel } from '../../../records';
import { HotelDisplayHelper } from '../../hotel-display-helper';
import { HotelStarsComponent } from '../../hotel-stars/hotel-stars.component';
import { HotelMapCardComponent } from './hotel-map-card.component';

/** The card of the hotel that was tapped on the map. */
@Component({
  selector: 'app-map-hotel-info',
  imports: [HotelMapCardComponent, HotelStarsComponent, TextPipe],
  template: `
    <app-hotel-map-card
      [name]="hotel().hotelName"
      [picture]="hotel().mainPictureUrl"
      [address]="address() | text: 12"
      [minPrice]="hotel().minPrice"
    >
      <app-hotel-stars [stars]="stars()" />
      @if (scoreInfo().scoreDesc; as score) {
        {{ score }} 分 {{ scoreInfo().extDesc }}
      }
    </app-hotel-map-card>
  `,
})
export class MapHotelInfoComponent {
  readonly hotel = input.required<Hotel>();
  protected readonly stars = computed(() => HotelDisplayHelper.getHotelStars(this.hotel()));
  /**
   * Without a `scoreDesc` the template leaves out the whole score line, including `extDesc`.
   */
  protected readonly scoreInfo = computed(() => HotelDisplayHelper.getHotelScoreInfo(this.hotel()));
  /**
   * The template shortens this through the `text` pipe before the card gets it.
   */
  protected readonly address = computed(() => HotelDisplayHelper.getHotelAddress(this.hotel()));
}
