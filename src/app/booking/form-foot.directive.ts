import { DestroyRef, Directive, ElementRef, afterNextRender, inject } from '@angular/core';
import { focusedElement } from '@app/shared/ui/page-behind';

/** What a keyboard leaves of a small phone, and a split screen of most. */
const lowWindow = 480;

/**
 * The foot of a form with fields to type in. In a low window it would take the place of what is typed: there it
 * stands at the end of the form, where scrolling leads.
 */
@Directive({ selector: 'ion-footer[appFormFoot]' })
export class FormFootDirective {
  private readonly foot = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly place = document.createComment('foot');

  constructor() {
    const fit = () => this.fit();
    const destroyed = inject(DestroyRef);
    afterNextRender(() => {
      this.fit();
      addEventListener('resize', fit);
      destroyed.onDestroy(() => removeEventListener('resize', fit));
    });
    destroyed.onDestroy(() => this.place.remove());
  }

  private fit(): void {
    const isLow = innerHeight < lowWindow;
    if (isLow === this.place.isConnected) return;
    const focused = focusedElement();
    if (isLow) {
      const content = this.foot.parentElement?.querySelector(':scope > ion-content');
      if (!content) return;
      this.foot.replaceWith(this.place);
      content.append(this.foot);
    } else this.place.replaceWith(this.foot);
    // What is moved loses the focus.
    if (focused !== focusedElement()) focused?.focus({ preventScroll: true });
  }
}
