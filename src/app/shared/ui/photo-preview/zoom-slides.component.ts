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

/** Pictures as wide as the screen, to swipe through and to zoom with two fingers or a double tap. */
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
  /** Starts at 0. */
  readonly currentIndex = model(0);

  /** The pictures to load: those seen and their neighbours, so that the next swipe shows them at once. */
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
