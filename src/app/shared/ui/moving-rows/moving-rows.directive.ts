import { Directive, ElementRef, afterRenderEffect, inject, input } from '@angular/core';
import { notifyAppearance } from '@app/core/feedback/early-taps';

/** A record of a list, or its id. Colleagues have an `employeeId`, most others an `id`. */
type Row = string | { id?: string | null; employeeId?: string | null };

const idOf = (row: Row) => (typeof row === 'string' ? row : (row.id ?? row.employeeId));

/** For this many milliseconds after a row has left its place, the list takes no taps. */
const movedMs = 500;

/**
 * For lists whose rows move while the user looks at them, since a record was added, deleted or decided on. A
 * finger that is already on its way would hit another row than the one that the user saw. So the list takes no
 * taps for a moment after its rows have moved.
 *
 *     <div [movingRows]="addresses()">
 *       @for (address of addresses(); track address.id) { … }
 *     </div>
 */
@Directive({ selector: '[movingRows]' })
export class MovingRowsDirective {
  readonly rows = input.required<readonly Row[]>({ alias: 'movingRows' });

  constructor() {
    const list = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    let shown: readonly unknown[] = [];
    afterRenderEffect(() => {
      const ids = this.rows().map(idOf);
      // Rows that are only added at the end don't move the others.
      const hasMoved = shown.some((id, index) => id !== ids[index]);
      if (hasMoved) notifyAppearance(list, movedMs);
      shown = ids;
    });
  }
}
