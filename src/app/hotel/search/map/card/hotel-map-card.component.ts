/*
 * Lays out the picture, name, address and lowest price of a hotel, with the caller's content
 * between name and address. It holds no state and takes everything from its inputs. The name is a
 * button without a handler, so a tap on it reaches the caller as a click that bubbles up to the
 * host.
 */
import { Component, input } from '@angular/core';
import { PlainYuanPipe } from '@app/shared/format/pipes/yuan.pipe';
import { OrvoImgComponent } from '@app/shared/ui/orvo-img/orvo-img.component';

/** The card of a hotel at the bottom of a map. The caller adds stars and other details as content. */
@Component({
  selector: 'app-hotel-map-card',
  imports: [OrvoImgComponent, PlainYuanPipe],
  template: `
    <!--
      If a picture fails to load, app-orvo-img shows a placeholder from then on, even when it gets the picture
      of the next hotel. So the loop creates a new app-orvo-img for each picture.
    -->
    @for (url of [picture()]; track url) {
      <app-orvo-img [imgUrl]="url" />
    }
    <div>
      <button type="button" class="mvr-ellipsis">{{ name() }}</button>
      <ng-content />
      <p>
        @if (address()) {
          <img src="assets/icon/hotel/address.svg" alt="" />{{ address() }}
        } @else {
          暂无详细地址
        }
      </p>
      @if (+minPrice()!) {
        <p class="price">
          <span class="mvr-price"><small>￥</small>{{ minPrice() | plainYuan }}</span> 起
        </p>
      }
    </div>
  `,
  styles: `
    :host {
      --orvo-img-width: 92px;
      --orvo-img-height: 92px;
      display: flex;
      gap: 10px;
      padding: 10px;
      border-radius: var(--mvr-radius);
      background: var(--mvr-card);
      box-shadow: 0 2px 12px rgb(31 35 41 / 18%);
      color: var(--mvr-text-2);
      font-size: 12px;
    }
    div {
      flex: 1;
      min-width: 0;
    }
    button {
      display: block;
      max-width: 100%;
      padding: 0;
      border: 0;
      background: none;
      color: var(--mvr-text);
      font: inherit;
      font-size: 16px;
      font-weight: 600;
      text-align: start;
    }
    p {
      margin: 4px 0 0;
    }
    p img {
      width: 14px;
      height: 14px;
      margin-right: 4px;
      vertical-align: -2px;
    }
    .price {
      text-align: end;
    }
    .mvr-price {
      font-size: 20px;
      line-height: 1.1;
    }
    small {
      font-size: 12px;
    }
  `,
})
export class HotelMapCardComponent {
  readonly name = input.required<string>();
  /**
   * Without a picture the loop still runs once, with undefined as its item, so the image element
   * and its space remain.
   */
  readonly picture = input<string>();
  /**
   * An empty string is treated like a missing address and shows 暂无详细地址.
   */
  readonly address = input<string>();
  /**
   * Converted to a number to decide whether the price line appears: "268" shows it, while 0, "",
   * undefined or text that is no number hides it.
   */
  readonly minPrice = input<number | string>();
}
