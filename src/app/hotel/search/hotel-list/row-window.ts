import { DestroyRef, type Signal, computed, inject, signal } from '@angular/core';

/** Drawn above and below the screen, so that a quick finger finds them there. */
const spare = 8;
/** Rows change in steps: most movements of the finger draw nothing. */
const step = 4;

/**
 * Of a long list of equally high rows those around the screen. The element around them takes `before` and `after`
 * as its padding, and so keeps the height of the whole list.
 */
export class RowWindow<Row> {
  private readonly passed = signal(0);
  private readonly size: number;
  private readonly start = computed(() =>
    Math.max(0, Math.min(this.passed() - spare, this.all().length - this.size)),
  );

  readonly rows = computed(() => this.all().slice(this.start(), this.start() + this.size));
  readonly before = computed(() => this.start() * this.rowHeight);
  readonly after = computed(() => (this.all().length - this.start() - this.rows().length) * this.rowHeight);
  /** More than a screen lies above. */
  readonly isFarDown = computed(() => this.passed() * this.rowHeight > innerHeight);

  constructor(
    private readonly all: Signal<readonly Row[]>,
    private readonly rowHeight: number,
    private readonly destroyed = inject(DestroyRef),
  ) {
    this.size = Math.ceil(innerHeight / rowHeight) + 2 * spare + step;
  }

  /** Not by a listener of the template, which would check the whole page with each pixel. */
  follow(scroll: HTMLElement): void {
    const look = () => this.passed.set(Math.floor(scroll.scrollTop / this.rowHeight / step) * step);
    scroll.addEventListener('scroll', look, { passive: true });
    this.destroyed.onDestroy(() => scroll.removeEventListener('scroll', look));
  }
}
