/*
 * Draws one hotel from a single input and keeps no state of its own. The Chinese name is the
 * heading with the foreign name below it. Without a Chinese name, the foreign name becomes the
 * heading. A missing address is replaced by a fixed text.
 */
import { Component, input } from '@angular/core';
import { PlainYuanPipe } from '@app/shared/format/pipes/yuan.pipe';
import { OrvoImgComponent } from '@app/shared/ui/orvo-img/orvo-img.component';
import { DiamondComponent } from '../../shared/diamond/diamond.component';
import type { IntHotelBrief } from '../../records';

/**
 * An international hotel in a list. The parent opens the hotel on a click on this element. The name is a
 * button for keyboard users.
 */
@Component({
  selector: 'app-int-hotel-list-item',
  imports: [DiamondComponent, OrvoImgComponent, PlainYuanPipe],
  template: `
    <app-orvo-img [imgUrl]="hotel().pictureUrl" />
    <div class="facts">
      @if (hotel().hotelNameCn; as name) {
        <div class="head">
          <button type="button" class="mvr-ellipsis">{{ name }}</button>
        </div>
        <div class="foreign mvr-ellipsis">{{ hotel().hotelName }}</div>
      } @else {
        <div class="head long">
          <button type="button">
            <span>{{ hotel().hotelName }}</span>
          </button>
        </div>
      }
      <div class="grade"><app-diamond [diamondNumber]="hotel().starRating" /></div>
      <span class="address mvr-ellipsis" [class.known]="hotel().address">{{
        hotel().address || '暂无详细地址'
      }}</span>
      <div class="foot">
        @if (+hotel().minPrice!) {
          <span class="mvr-price"
            ><small>￥</small>{{ hotel().minPrice | plainYuan }}<small class="from">起</small></span
          >
        }
      </div>
    </div>
  `,
  styleUrl: './int-hotel-list-item.component.scss',
})
export class IntHotelListItemComponent {
  /**
   * The template turns `minPrice` into a number to decide whether to show a price: "350" is shown,
   * while "0" or a missing price, which becomes `NaN`, leaves the foot empty.
   */
  readonly hotel = input.required<IntHotelBrief>();
}
