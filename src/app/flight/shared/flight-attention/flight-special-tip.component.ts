import { Component, ElementRef, computed, input, signal, viewChild } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { SheetHeadComponent } from '@app/shared/ui/sheet-head/sheet-head.component';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import type { FlightAttention } from './flight-attention-http.service';

export interface SpecialTipOptions {
  tips: readonly FlightAttention[];
  /** Whether the notices open one at a time in the middle of the screen; otherwise a sheet lists them all. */
  popUp: boolean;
  iconPath?: string;
  backdropDismiss?: boolean;
}

/**
 * Shows travel notices. Urgent notices open by themselves, one after the other. If the user taps the line
 * 出行提醒, a sheet lists all notices.
 */
@Component({
  selector: 'app-flight-special-tip',
  imports: [SheetHeadComponent, FormatDatePipe, ThrottleClickDirective],
  templateUrl: './flight-special-tip.component.html',
  styleUrl: './flight-special-tip.component.scss',
  host: { class: 'mvr-overlay', '(click)': 'clickEvent()' },
})
export class FlightSpecialTipComponent {
  readonly options = input.required<SpecialTipOptions>();
  protected readonly close = injectCloseWindow();
  protected readonly activeIndex = signal(0);
  protected readonly active = computed(() => this.options().tips[this.activeIndex()]);
  private readonly slides = viewChild<ElementRef<HTMLElement>>('slides');

  protected dismiss(): void {
    const next = this.activeIndex() + 1;
    if (this.options().popUp && next < this.options().tips.length) this.slideTo(next);
    else void this.close();
  }

  protected clickEvent(): void {
    if (this.options().backdropDismiss) void this.close();
  }

  protected slideChange({ scrollLeft, clientWidth }: HTMLElement): void {
    if (clientWidth) this.activeIndex.set(Math.round(scrollLeft / clientWidth));
  }

  private slideTo(index: number): void {
    const slides = this.slides()?.nativeElement;
    slides?.scrollTo({ left: index * slides.clientWidth });
  }
}
