import {
  Component,
  DestroyRef,
  ElementRef,
  afterNextRender,
  inject,
  input,
  linkedSignal,
  model,
  viewChild,
} from '@angular/core';
import Swiper from 'swiper';
import { Zoom } from 'swiper/modules';
import { OrvoImgComponent } from '../orvo-img/orvo-img.component';

const around = (index: number) => [index - 1, index, index + 1];

/** Photos that the user can swipe through, and zoom with two fingers or a double tap. */
@Component({
  selector: 'app-zoom-slides',
  imports: [OrvoImgComponent],
  templateUrl: './zoom-slides.component.html',
  styleUrl: './zoom-slides.component.scss',
})
export class ZoomSlidesComponent {
  readonly photos = input.required<readonly string[]>();
  readonly placeholder = input('assets/icon/hotel/hotel-placeholder.png');
  readonly maxRatio = input(3);
  /** The index of the visible photo, starting at 0. */
  readonly currentIndex = model(0);

  /**
   * The indexes of the photos to load: those the user has seen, and the ones beside them, so that a swipe
   * shows them immediately.
   */
  protected readonly loaded = linkedSignal<number, ReadonlySet<number>>({
    source: this.currentIndex,
    computation: (index, previous) => new Set([...(previous?.value ?? []), ...around(index)]),
  });
  private readonly frame = viewChild.required<ElementRef<HTMLElement>>('frame');

  constructor() {
    const destroyed = inject(DestroyRef);
    afterNextRender(() => {
      const swiper = new Swiper(this.frame().nativeElement, {
        modules: [Zoom],
        initialSlide: this.currentIndex(),
        speed: 300,
        zoom: { maxRatio: this.maxRatio() },
        on: { slideChange: ({ activeIndex }) => this.currentIndex.set(activeIndex) },
      });
      destroyed.onDestroy(() => swiper.destroy());
    });
  }
}
