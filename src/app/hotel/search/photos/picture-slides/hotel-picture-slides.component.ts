/*
 * Lays pictures side by side in a strip that the browser scrolls and snaps by itself, so there is
 * no gesture code here. Data flows one way: the scroll position sets the index, which the counter
 * displays and a parent can read. Setting the index from outside doesn't move the strip.
 */
import {
  Component,
  DestroyRef,
  ElementRef,
  afterNextRender,
  booleanAttribute,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { OrvoImgComponent } from '@app/shared/ui/orvo-img/orvo-img.component';
import { HotelSlideImage } from '../../../hotel-constants';

/** Pictures to swipe through, or a placeholder if there are none. The parent sets the height. */
@Component({
  selector: 'app-hotel-picture-slides',
  imports: [OrvoImgComponent],
  template: `
    <div #strip class="strip" [tabindex]="pictures().length > 1 ? 0 : -1" role="group" aria-label="图片">
      @for (url of pictures(); track $index) {
        <app-orvo-img [imgUrl]="url" [placeHolderUrl]="placeholder" />
      } @empty {
        <app-orvo-img [placeHolderUrl]="placeholder" />
      }
    </div>
    @if (counter() && pictures().length) {
      <span class="counter">{{ currentImgIndex() + 1 }} / {{ pictures().length }}</span>
    }
  `,
  styles: `
    :host {
      position: relative;
      display: block;
    }
    .strip {
      display: flex;
      height: 100%;
      overflow: auto hidden;
      outline-offset: -2px;
      scroll-snap-type: x mandatory;
      scrollbar-width: none;
    }
    // A mouse can't swipe.
    @media (pointer: fine) {
      .strip {
        scrollbar-width: thin;
      }
    }
    app-orvo-img {
      --orvo-img-width: 100%;
      --orvo-img-height: 100%;
      --orvo-img-radius: 0;
      scroll-snap-align: start;
      scroll-snap-stop: always;
    }
    .counter {
      position: absolute;
      bottom: 10px;
      left: 50%;
      padding: 1px 10px;
      border-radius: 10px;
      background: rgb(0 0 0 / 60%);
      color: #fff;
      font-size: 12px;
      font-variant-numeric: tabular-nums;
      transform: translateX(-50%);
      pointer-events: none;
    }
  `,
})
export class HotelPictureSlidesComponent {
  readonly pictures = input.required<readonly string[]>();
  /**
   * The bare attribute `counter` is enough to turn it on. Without pictures no counter appears even
   * then.
   */
  readonly counter = input(false, { transform: booleanAttribute });

  protected readonly placeholder = HotelSlideImage;
  /**
   * Zero-based, and changes halfway between two pictures. In a strip 375 pixels wide, a scroll
   * position of 560 gives 1.49 and so index 1, while 570 gives 1.52 and so index 2. While the
   * strip has no width, 0 / 0 is NaN, which becomes 0.
   */
  readonly currentImgIndex = signal(0);
  private readonly strip = viewChild.required<ElementRef<HTMLElement>>('strip');

  constructor() {
    // Injected here because the callback below runs later, outside the injection context.
    const destroyed = inject(DestroyRef);
    // The strip element doesn't exist before the first rendering.
    afterNextRender(() => {
      const strip = this.strip().nativeElement;
      // Updates the index of the visible picture. The listener is added here and not in the template, because
      // Angular would check the page for changes after every scroll event.
      const look = () => this.currentImgIndex.set(Math.round(strip.scrollLeft / strip.clientWidth) || 0);
      // Most scroll events set the index it already has. The signal ignores equal values, so only
      // a change of picture updates the view.
      strip.addEventListener('scroll', look, { passive: true });
      // Removal works only with the same function object that was added, hence the constant
      // `look`.
      destroyed.onDestroy(() => strip.removeEventListener('scroll', look));
    });
  }
}
