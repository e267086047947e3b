import { DestroyRef, Directive, ElementRef, afterNextRender, inject } from '@angular/core';
import { focusedElement } from '@app/shared/ui/page-behind';

/** Height in px. In a window with less height than this, the foot scrolls with the form. */
const lowWindow = 480;

/**
 * The foot of a form with text fields. In a low window a fixed foot would cover the field that the user types
 * in, so it moves to the end of the scrolled form.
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
    // When the foot moves in the document, a button or field inside it loses the focus: give it back.
    if (focused !== focusedElement()) focused?.focus({ preventScroll: true });
  }
}
