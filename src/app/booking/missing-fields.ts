import { ElementRef, Injector, type Signal, afterNextRender, inject, signal } from '@angular/core';
import { focusError } from '@app/shared/ui/focus-error';

/** For each item that can be missing in a form: the message, and the form section where the user adds it. */
export type MissingFieldTable<Item extends string, Section extends string> = Readonly<
  Record<Item, readonly [text: string, section: Section]>
>;
export type MissingItems<Item extends string> = Partial<Record<Item, boolean>>;

/**
 * Knows what can be missing in a booking form. `textsOf` returns the messages for the missing items, in the
 * order of `table`, and `firstOf` the form section to scroll to.
 */
export class MissingFields<Item extends string, Section extends string> {
  private readonly items: readonly Item[];

  constructor(
    /** The form sections from top to bottom. */
    private readonly sections: readonly Section[],
    private readonly table: MissingFieldTable<Item, Section>,
  ) {
    this.items = Object.keys(table) as Item[];
  }

  textsOf(missing: MissingItems<Item>): string[] {
    return this.gapsOf(missing).map(([text]) => text);
  }

  /** The topmost form section in which something is missing. */
  firstOf(missing: MissingItems<Item>): Section | undefined {
    const gaps = this.gapsOf(missing);
    return this.sections.find(section => gaps.some(gap => gap[1] === section));
  }

  private gapsOf(missing: MissingItems<Item>) {
    return this.items.filter(item => missing[item]).map(item => this.table[item]);
  }
}

export interface MissingFieldView<Section> {
  /**
   * The form section that is marked as incomplete: the template gives it the class `mvr-missing`. Undefined
   * after a tap on the section.
   */
  readonly invalidSection: Signal<Section | undefined>;
  /** Marks a form section and scrolls to it. */
  show(section: Section): void;
}

/** Marks the form section in which something is missing, and scrolls to it. */
export function injectMissingFieldView<Section extends string>(): MissingFieldView<Section> {
  const injector = inject(Injector);
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const invalidSection = signal<Section | undefined>(undefined);
  // A tap anywhere in the marked section removes the mark. The buttons in it stop their click events, so only
  // a listener with `capture` gets them.
  const settle = ({ target }: Event) => {
    if ((target as Element).closest('.mvr-missing')) invalidSection.set(undefined);
  };
  host.addEventListener('click', settle, { capture: true });

  return {
    invalidSection: invalidSection.asReadonly(),
    show(section) {
      invalidSection.set(section);
      const show = () => {
        const marked = host.querySelector<HTMLElement>('.mvr-missing');
        const fault = marked?.querySelector<HTMLElement>('.error, .warning') ?? marked;
        if (fault) focusError(fault);
      };
      afterNextRender(show, { injector });
    },
  };
}
