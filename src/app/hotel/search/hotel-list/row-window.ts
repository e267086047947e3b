import { DestroyRef, type Signal, computed, effect, inject, signal } from '@angular/core';

/** Drawn above and below the screen, so that a quick finger finds them there. */
const spare = 8;
/** A new list shows a screenful at once; the spare rows follow while the user looks at it. */
const spareDelay = 150;
/** Rows change in steps: most movements of the finger draw nothing. */
const step = 4;

/**
 * Of a long list of equally high rows those around the screen. The element around them takes `before` and `after`
 * as its padding, and so keeps the height of the whole list.
 */
export class RowWindow<Row> {
  private readonly passed = signal(0);
  /** Kept, as asking the browser in the middle of drawing makes it lay out the page once more. */
  private readonly screen = signal(innerHeight);
  private readonly spare = signal(0);
  private readonly isFilled = computed(() => this.all().length > 0);
  private readonly size = computed(
    () => Math.ceil(this.screen() / this.rowHeight) + (this.spare() && 2 * this.spare() + step),
  );
  private readonly start = computed(() =>
    Math.max(0, Math.min(this.passed() - this.spare(), this.all().length - this.size())),
  );

  readonly rows = computed(() => this.all().slice(this.start(), this.start() + this.size()));
  readonly before = computed(() => this.start() * this.rowHeight);
  readonly after = computed(() => (this.all().length - this.start() - this.rows().length) * this.rowHeight);
  /** More than a screen lies above. */
  readonly isFarDown = computed(() => this.passed() * this.rowHeight > this.screen());

  constructor(
    private readonly all: Signal<readonly Row[]>,
    private readonly rowHeight: number,
    private readonly destroyed = inject(DestroyRef),
  ) {
    effect(onCleanup => {
      if (!this.isFilled()) return this.spare.set(0);
      const timer = setTimeout(() => this.spare.set(spare), spareDelay);
      onCleanup(() => clearTimeout(timer));
    });
  }

  /** Not by a listener of the template, which would check the whole page with each pixel. */
  follow(scroll: HTMLElement): void {
    const look = () => {
      this.passed.set(Math.floor(scroll.scrollTop / this.rowHeight / step) * step);
      if (this.isFilled()) this.spare.set(spare);
    };
    const measure = () => this.screen.set(innerHeight);
    scroll.addEventListener('scroll', look, { passive: true });
    addEventListener('resize', measure);
    this.destroyed.onDestroy(() => {
      scroll.removeEventListener('scroll', look);
      removeEventListener('resize', measure);
    });
  }
}
