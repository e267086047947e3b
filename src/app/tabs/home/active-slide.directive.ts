import { Directive, ElementRef, inject, output } from '@angular/core';

/** For a row of cards or pictures that the user swipes through. Emits the index of the visible one. */
@Directive({
  selector: '[activeSlideChange]',
  host: { '(scroll)': 'follow()', '(window:resize)': 'realign()' },
})
export class ActiveSlideDirective {
  private readonly row = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private index = 0;
  readonly activeSlideChange = output<number>();

  show(index: number): void {
    this.row.scrollTo({ left: index * this.step(), behavior: 'smooth' });
  }

  /**
   * Called when the window is resized: the slides have a new width, so scroll the current one back into view.
   */
  protected realign(): void {
    this.row.scrollTo({ left: this.index * this.step(), behavior: 'instant' });
  }

  protected follow(): void {
    const index = Math.round(this.row.scrollLeft / (this.step() || 1));
    if (index === this.index) return;
    this.index = index;
    this.activeSlideChange.emit(index);
  }

  private step(): number {
    const [first, second] = Array.from(this.row.children) as HTMLElement[];
    return second ? second.offsetLeft - first.offsetLeft : 0;
  }
}
