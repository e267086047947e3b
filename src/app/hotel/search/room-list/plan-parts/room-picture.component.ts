/*
 * Draws a room's first picture in a fixed square, with a label for the seller on top. The supplier
 * code itself is the CSS class of the label, so a colour applies only if the class name matches
 * the code exactly, as `MeiTuan` does. Other suppliers keep the grey background, and an empty
 * supplier name hides the label.
 */
import { Component, input } from '@angular/core';
import { HotelSupplierNamePipe } from '@app/shared/format/pipes/hotel-supplier-name.pipe';
import { OrvoImgComponent } from '@app/shared/ui/orvo-img/orvo-img.component';
import { HotelRoomImage } from '../../../hotel-constants';
import type { HotelRoom } from '../../../records';

/** The first picture of a room, with its seller in the corner. */
@Component({
  selector: 'app-hotel-room-picture',
  imports: [HotelSupplierNamePipe, OrvoImgComponent],
  template: `
    <app-orvo-img [imgUrl]="room().pictures?.[0]?.url" [placeHolderUrl]="placeholder" />
    <span [class]="'seller ' + (room().directConnect ? 'direct' : room().supplier)">{{
      room().directConnect ? '官方直营' : (room().supplier | hotelSupplierName)
    }}</span>
  `,
  styles: `
    :host {
      position: relative;
      display: block;
      flex: none;
      width: 72px;
      height: 72px;
    }
    .seller {
      position: absolute;
      top: 0;
      left: 0;
      padding: 1px 5px;
      border-radius: 8px 0;
      background: #4b5563;
      color: #fff;
      font-size: 11px;

      &:empty {
        display: none;
      }
    }
    .direct {
      background: #0b7249;
    }
    .Protocol {
      background: #8a4b00;
    }
    .MeiTuan {
      background: #ffd43b;
      color: #1f2329;
    }
  `,
})
export class HotelRoomPictureComponent {
  readonly room = input.required<HotelRoom>();
  /**
   * A template can read only members of its class, so the imported constant needs this field.
   */
  protected readonly placeholder = HotelRoomImage;
}
