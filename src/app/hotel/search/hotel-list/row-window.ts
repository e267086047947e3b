import { DestroyRef, type Signal, computed, effect, inject, signal } from '@angular/core';

/** The number of extra rows above and below the screen, for fast scrolling. */
const spare = 8;
/**
 * The rows above and below the screen are rendered this many milliseconds later, so that the rows on the
 * screen appear quickly.
 */
const spareDelay = 150;
/**
 * While the user scrolls, the rendered rows are updated only after this number of rows. Updating them at each
 * scroll event would be slow.
 */
const step = 4;

/**
 * The rows of a long list that are on the screen or near it; all rows have the same height. The element
 * around them uses `before` and `after` as padding, which keeps the height of the whole list.
 */
export class RowWindow<Row> {
  private readonly passed = signal(0);
  /**
   * The screen height. Stored, because reading `innerHeight` while rendering would make the browser repeat
   * the layout.
   */
  private readonly screen = signal(innerHeight);
  private readonly spare = signal(0);
  private readonly farDown = signal(false);
  private scroll?: HTMLElement;
  /** The first row when the user left the page. */
  private firstRow?: Row;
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
  /** Whether the user has scrolled down by more than a screen. */
  readonly isFarDown = this.farDown.asReadonly();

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

  /**
   * Updates the rows whenever the user scrolls this element. The listener is added here and not in the
   * template, because Angular would check the page for changes after every scroll event.
   */
  follow(scroll: HTMLElement): void {
    this.scroll = scroll;
    const look = () => {
      this.look(scroll.scrollTop);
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

  willLeave(): void {
    this.firstRow = this.all()[0];
  }

  /**
   * Scrolls to the top if the list has loaded anew while another page covered it. The browser would restore the
   * old position, which is the end of a shorter list.
   */
  willEnter(): void {
    if (this.all()[0] === this.firstRow) return;
    this.scroll?.scrollTo(0, 0);
    this.look(0);
  }

  private look(scrollTop: number): void {
    this.passed.set(Math.floor(scrollTop / this.rowHeight / step) * step);
    this.farDown.set(scrollTop > this.screen());
  }
}
