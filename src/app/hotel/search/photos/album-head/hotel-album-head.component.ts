/*
 * Puts a strip of pictures at the top of a hotel page and reports taps to the parent, which
 * decides what to open. A tap on the strip reads the strip's current index at that moment through
 * the template reference, so the emitted number is zero-based and means the visible picture. The
 * album button lies over the strip but is its sibling, not its child, so a tap on it doesn't also
 * emit `choose`.
 */
import { Component, input, output } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { HotelPictureSlidesComponent } from '../picture-slides/hotel-picture-slides.component';

/** The first pictures at the top of a hotel page, with a button to the album. */
@Component({
  selector: 'app-hotel-album-head',
  imports: [HotelPictureSlidesComponent, ThrottleClickDirective],
  template: `
    <app-hotel-picture-slides
      #slides
      [pictures]="pictures()"
      (throttleClick)="choose.emit(slides.currentImgIndex())"
    />
    @if (count()) {
      <button type="button" class="mvr-plain-button" aria-label="酒店图集" (throttleClick)="openAlbum.emit()">
        <span><img src="assets/icon/hotel/photos.svg" alt="" />{{ count() }}</span>
      </button>
    }
  `,
  styles: `
    :host {
      position: relative;
      display: block;
    }
    app-hotel-picture-slides {
      height: 240px;
    }
    button {
      position: absolute;
      right: 4px;
      bottom: 0;
      padding: 0 8px;

      /* Users with a mouse scroll the pictures by the scrollbar at their foot. */
      @media (pointer: fine) {
        bottom: 12px;
      }
    }
    span {
      display: flex;
      align-items: center;
      gap: 4px;
      padding: 3px 10px;
      border-radius: 12px;
      background: rgb(0 0 0 / 60%);
      color: #fff;
      font-size: 12px;
      font-variant-numeric: tabular-nums;

      /* An arrow to the right. */
      &::after {
        width: 5px;
        height: 5px;
        border: solid currentcolor;
        border-width: 1px 1px 0 0;
        content: '';
        transform: rotate(45deg);
      }
    }
    img {
      width: 14px;
      height: 14px;
      filter: brightness(0) invert(1);
    }
  `,
})
export class HotelAlbumHeadComponent {
  /**
   * May be empty. The strip then shows a placeholder, and a tap on it still emits an index, so the
   * parent can't take it for granted that a picture exists there.
   */
  readonly pictures = input.required<readonly string[]>();
  /** The number of pictures in the album. */
  readonly count = input(0);
  /** Emits the index of the tapped picture. */
  readonly choose = output<number>();
  /**
   * Carries no index, unlike `choose`. It can't fire while `count` is 0, because the button isn't
   * rendered then.
   */
  readonly openAlbum = output<void>();
}
