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
import { lockBehind } from '../page-behind';

/** The content of the hotel order page must ignore touches while its cover is open. */
const blockedContentId = 'hotel-order-detail-content';

/** A panel that slides out from an edge of the page over its dimmed content. The page opens and closes it. */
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
  /** Keeps the foot of the page usable. The real height of the foot replaces this number. */
  readonly bottom = input(0);
  readonly showBackdrop = input(true);
  // These three inputs have no effect.
  readonly cover = input(false);
  readonly zIndex = input(11);
  readonly animated = input<unknown>();
  readonly close = output<void>();

  /** The cover stays closed if there is no page content beside it. */
  protected readonly isOpen = computed(() => this.isShowCotent() && !!this.findPageContent());

  /** Measured, since it changes with the text size, the phone's bar and the content of the foot. */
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

  /** Moves the focus into the panel; the returned function undoes everything. */
  private takeOver(): () => void {
    const panel = this.panel().nativeElement;
    const content = this.findPageContent();
    const measure = () => this.measureFoot();
    measure();
    addEventListener('resize', measure);
    const unlock = lockBehind(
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

  /** The foot's height with the line above it. At the end of the content it lies behind the panel: 0. */
  private measureFoot(): void {
    const foot = this.host.parentElement?.querySelector<HTMLElement>(
      ':scope > ion-footer, :scope > ion-content > ion-footer',
    );
    const isInContent = foot?.parentElement?.localName === 'ion-content';
    this.footHeight.set(foot ? (isInContent ? 0 : foot.offsetHeight + 1) : undefined);
  }

  /** The covered parts of the page; those that the offsets leave free stay usable. */
  private partsBehind(): Element[] {
    const covered = ['ion-content', this.top() ? '' : 'ion-header', this.bottom() ? '' : 'ion-footer'];
    const besides = Array.from(this.host.parentElement?.children ?? []);
    return besides.filter(part => covered.includes(part.localName));
  }

  private findPageContent(): HTMLElement | null | undefined {
    return this.host.parentElement?.querySelector<HTMLElement>('ion-content');
  }
}
