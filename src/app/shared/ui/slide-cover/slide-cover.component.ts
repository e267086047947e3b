import { CdkTrapFocus } from '@angular/cdk/a11y';
import {
  Component,
  ElementRef,
  afterRenderEffect,
  computed,
  inject,
  input,
  output,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { closeOnBackButton } from '@app/core/feedback/close-on-back-button';
import { makeInert } from '../page-behind';

/** The content of the hotel order page. It ignores touches while a `SlideCoverComponent` is open there. */
const blockedContentId = 'hotel-order-detail-content';

/**
 * A panel that slides in from an edge of the page and dims the rest. The page opens and closes it through
 * `isShowCotent`.
 */
@Component({
  selector: 'app-slide-cover',
  imports: [CdkTrapFocus],
  templateUrl: './slide-cover.component.html',
  styleUrl: './slide-cover.component.scss',
  host: { '(keydown.escape)': 'close.emit()' },
})
export class SlideCoverComponent {
  readonly isShowCotent = input(false);
  readonly direction = input<'top' | 'bottom' | 'left' | 'right'>('bottom');
  readonly top = input(0);
  /**
   * How many px to leave free below the panel, for a footer that must stay usable. If the page has an
   * `ion-footer`, any value above 0 stands for its real height.
   */
  readonly bottom = input(0);
  readonly showBackdrop = input(true);
  // These three inputs have no effect. They stay because other code may set them.
  readonly cover = input(false);
  readonly zIndex = input(11);
  readonly animated = input<unknown>();
  readonly close = output<void>();

  /** Without an `ion-content` beside `<app-slide-cover>`, the panel stays closed. */
  protected readonly isOpen = computed(() => this.isShowCotent() && !!this.findPageContent());

  /**
   * The measured height of the page's footer. It depends on the text size, the phone and the footer's
   * content.
   */
  private readonly footHeight = signal<number | undefined>(undefined);
  protected readonly end = computed(() => (this.bottom() ? (this.footHeight() ?? this.bottom()) : 0));

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly panel = viewChild.required<ElementRef<HTMLElement>>('panel');

  constructor() {
    closeOnBackButton(this.isOpen, () => this.close.emit());
    afterRenderEffect(onCleanup => {
      if (this.isOpen()) onCleanup(this.takeOver());
    });
  }

  /**
   * Makes the page behind the panel inert and moves the focus into the panel. The returned function undoes
   * this.
   */
  private takeOver(): () => void {
    const panel = this.panel().nativeElement;
    const content = this.findPageContent();
    const measure = () => this.measureFoot();
    measure();
    addEventListener('resize', measure);
    const unlock = makeInert(
      panel,
      untracked(() => this.partsBehind()),
    );
    if (content?.id === blockedContentId) content.style.pointerEvents = 'none';
    panel.focus({ preventScroll: true });
    return () => {
      removeEventListener('resize', measure);
      content?.style.removeProperty('pointer-events');
      unlock();
    };
  }

  /**
   * Measures the page's footer, including the line above it. A footer within the content is covered by the
   * panel, so its height counts as 0.
   */
  private measureFoot(): void {
    const foot = this.host.parentElement?.querySelector<HTMLElement>(
      ':scope > ion-footer, :scope > ion-content > ion-footer',
    );
    const isInContent = foot?.parentElement?.localName === 'ion-content';
    this.footHeight.set(foot ? (isInContent ? 0 : foot.offsetHeight + 1) : undefined);
  }

  /**
   * Returns the parts of the page that the panel covers. Header and footer stay usable if the panel leaves
   * them free.
   */
  private partsBehind(): Element[] {
    const covered = ['ion-content', this.top() ? '' : 'ion-header', this.bottom() ? '' : 'ion-footer'];
    const besides = Array.from(this.host.parentElement?.children ?? []);
    return besides.filter(part => covered.includes(part.localName));
  }

  private findPageContent(): HTMLElement | null | undefined {
    return this.host.parentElement?.querySelector<HTMLElement>('ion-content');
  }
}
