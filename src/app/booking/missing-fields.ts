import { ElementRef, Injector, type Signal, afterNextRender, inject, signal } from '@angular/core';
import { leadToFault } from '@app/shared/ui/lead-to-fault';

/** What each missing item of a form is told with, and the place where it is mended. */
export type GapTable<Item extends string, Place extends string> = Readonly<
  Record<Item, readonly [text: string, place: Place]>
>;
export type MissingItems<Item extends string> = Partial<Record<Item, boolean>>;

/** What keeps a form from becoming an order, by a table of the product whose order is that of the texts. */
export class MissingFields<Item extends string, Place extends string> {
  private readonly items: readonly Item[];

  constructor(
    /** From the top of the form to its foot. */
    private readonly places: readonly Place[],
    private readonly table: GapTable<Item, Place>,
  ) {
    this.items = Object.keys(table) as Item[];
  }

  textsOf(missing: MissingItems<Item>): string[] {
    return this.gapsOf(missing).map(([text]) => text);
  }

  /** Where somebody who reads from the top finds the first gap. */
  firstOf(missing: MissingItems<Item>): Place | undefined {
    const gaps = this.gapsOf(missing);
    return this.places.find(place => gaps.some(gap => gap[1] === place));
  }

  private gapsOf(missing: MissingItems<Item>) {
    return this.items.filter(item => missing[item]).map(item => this.table[item]);
  }
}

export interface GapView<Place> {
  /** To be marked with the class `mvr-missing`, until the user touches it. */
  readonly gap: Signal<Place | undefined>;
  /** Marks a place and brings it into view. */
  show(place: Place): void;
}

/** Leads the user of a page to a gap. Needs `inject`. */
export function injectMissingFieldView<Place extends string>(): GapView<Place> {
  const injector = inject(Injector);
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const gap = signal<Place | undefined>(undefined);
  // Buttons keep their taps to themselves: only on its way down does the page see each of them.
  const settle = ({ target }: Event) => {
    if ((target as Element).closest('.mvr-missing')) gap.set(undefined);
  };
  host.addEventListener('click', settle, { capture: true });

  return {
    gap: gap.asReadonly(),
    show(place) {
      gap.set(place);
      const show = () => {
        const marked = host.querySelector<HTMLElement>('.mvr-missing');
        const fault = marked?.querySelector<HTMLElement>('.error, .warning') ?? marked;
        if (fault) leadToFault(fault);
      };
      afterNextRender(show, { injector });
    },
  };
}
