import { Directive, ElementRef, inject, input, numberAttribute, OnInit, output } from '@angular/core';

/** Elements that take the focus and handle the keyboard by themselves. */
const interactive =
  /^(a|button|input|select|textarea|summary|ion-(button|fab-button|back-button|menu-button|segment-button|tab-button|input|textarea|select|checkbox|radio|toggle|searchbar))$/i;

/**
 * The tap handler of nearly all tappable elements. Of several quick taps only the first counts: a double tap
 * must not reach the element behind, or the page that the first tap opened.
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
