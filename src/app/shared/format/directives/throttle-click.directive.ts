import { Directive, ElementRef, inject, input, numberAttribute, OnInit, output } from '@angular/core';
import { notifyAppearance } from '@app/core/feedback/early-taps';

/**
 * The names of elements that work with the keyboard by themselves. `ThrottleClickDirective` makes all others
 * work with it, too.
 */
const interactive =
  /^(a|button|input|select|textarea|summary|ion-(button|fab-button|back-button|menu-button|segment-button|tab-button|input|textarea|select|checkbox|radio|toggle|searchbar))$/i;

/**
 * Handles taps on most buttons and rows of the app. After a tap, it ignores further taps for `throttleTime`
 * milliseconds: the second tap of a double tap must not hit the page that the first one opened.
 */
@Directive({
  selector: '[throttleClick]',
  host: {
    '(click)': 'tap($event)',
    '(keydown.enter)': 'press($event)',
    '(keydown.space)': 'press($event)',
  },
})
export class ThrottleClickDirective implements OnInit {
  readonly throttleTime = input(700, { transform: (value: unknown) => numberAttribute(value, 700) });
  readonly throttleClick = output<Event>();

  private readonly element = inject<ElementRef<HTMLElement & { button?: boolean }>>(ElementRef).nativeElement;
  private needsKeyboard = false;
  private closedUntil = -Infinity;

  ngOnInit(): void {
    const { element } = this;
    notifyAppearance(element);
    const hidden = element.getAttribute('aria-hidden') === 'true';
    const ownButton = interactive.test(element.tagName) || element.hasAttribute('button') || element.button;
    this.needsKeyboard = !hidden && !ownButton;
    if (this.needsKeyboard) {
      if (!element.hasAttribute('tabindex')) {
        element.tabIndex = 0;
      }
      if (!element.hasAttribute('role')) {
        element.setAttribute('role', 'button');
      }
    }
  }

  protected tap(event: Event): void {
    event.preventDefault?.();
    event.stopPropagation?.();
    const now = performance.now();
    if (now >= this.closedUntil) {
      this.closedUntil = now + this.throttleTime();
      this.throttleClick.emit(event);
    }
  }

  protected press(event: Event): void {
    if (this.needsKeyboard && event.target === this.element) {
      event.preventDefault();
      this.element.click();
    }
  }
}
