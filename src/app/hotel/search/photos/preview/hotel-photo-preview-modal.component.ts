/*
 * Fills the screen with the pictures of one group and shows the group's name and a counter at the
 * foot. The opener passes the group and the index to start with as component props. After that the
 * index is bound in both directions to the slides, so the counter follows when they move to
 * another picture.
 */
import { Component, computed, input, model } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { ZoomSlidesComponent } from '@app/shared/ui/photo-preview/zoom-slides.component';
import { HotelPlaceholderImage } from '../../../hotel-constants';
import type { HotelPhotoGroup } from '../hotel-photo-preview.service';

/** Shows the hotel's pictures of one type full screen, such as those of the lobby. */
@Component({
  selector: 'app-hotel-photo-preview-modal',
  imports: [ThrottleClickDirective, ZoomSlidesComponent],
  template: `
    <app-zoom-slides
      [photos]="photos()"
      [placeholder]="placeholder"
      [maxRatio]="5"
      [(currentIndex)]="currentIndex"
    />
    <button type="button" class="mvr-close" aria-label="关闭" (throttleClick)="onClose()">
      <img src="assets/icon/common/close.png" alt="" />
    </button>
    <p aria-live="polite">
      <span>{{ currentPhotoTypeAndList().cnPictureType }}</span>
      <span>{{ currentIndex() + 1 }}/{{ photos().length }}</span>
    </p>
  `,
  styles: `
    :host {
      background: #000;
    }
    .mvr-close {
      top: calc(4px + var(--ion-safe-area-top, 0px));

      img {
        filter: brightness(0) invert(1);
      }
    }
    p {
      position: absolute;
      z-index: 1;
      bottom: calc(24px + var(--mvr-safe-bottom));
      display: flex;
      justify-content: space-between;
      width: 100%;
      margin: 0;
      padding: 0 20px;
      color: #fff;
      text-shadow: 0 0 4px #000;
      font-variant-numeric: tabular-nums;
      pointer-events: none;
    }
  `,
  host: { class: 'mvr-overlay' },
})
export class HotelPhotoPreviewModalComponent {
  /**
   * Has no default: Angular throws if this is read before the opener's value is set. `photos` is
   * computed on first use and so doesn't read it too early.
   */
  readonly currentPhotoTypeAndList = input.required<HotelPhotoGroup>();
  /**
   * Zero-based within the group: 2 in a group of eight shows as 3/8. It is a model and not an
   * input, because the slides write to it.
   */
  readonly currentIndex = model(0);
  protected readonly onClose = injectCloseWindow();
  protected readonly placeholder = HotelPlaceholderImage;
  /**
   * Keeps the order and length of `photoList`, even for a picture without a URL, so the same index
   * fits both lists.
   */
  protected readonly photos = computed(() => this.currentPhotoTypeAndList().photoList.map(({ url }) => url));
}
