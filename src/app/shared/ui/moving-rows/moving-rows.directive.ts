import { Directive, ElementRef, afterRenderEffect, inject, input } from '@angular/core';
import { timeOfTap } from '@app/core/feedback/double-taps';

/** A record of a list, or its id. Colleagues have an `employeeId`, trains a `trainNo`, most others an `id`. */
export type Row = string | { id?: string | null; employeeId?: string | null; trainNo?: string };

export const idOf = (row: Row) => (typeof row === 'string' ? row : (row.id ?? row.employeeId ?? row.trainNo));

/** For this many milliseconds after a row has left its place, the list ignores taps. */
const movedMs = 500;

/**
 * For lists whose rows move while the user looks at them, since a record was added, deleted or decided on. A
 * finger that is already on its way would hit another row than the one that the user saw. So the list ignores
 * taps for a moment after its rows have moved. Keys and calls of `click()` still work.
 *
 *     <div [movingRows]="addresses()">
 *       @for (address of addresses(); track address.id) { … }
 *     </div>
 */
@Directive({ selector: '[movingRows]' })
export class MovingRowsDirective {
  readonly rows = input.required<readonly Row[]>({ alias: 'movingRows' });

  constructor() {
    let shown: readonly unknown[] = [];
    let movedAt = -Infinity;
    afterRenderEffect(() => {
      const ids = this.rows().map(idOf);
      // Rows that are only added at the end don't move the others.
      if (shown.some((id, index) => id !== ids[index])) movedAt = performance.now();
      shown = ids;
    });
    const ignore = (tap: MouseEvent) => {
      if (!tap.detail || timeOfTap(tap) - movedAt >= movedMs) return;
      tap.preventDefault();
      tap.stopImmediatePropagation();
    };
    const list = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    list.addEventListener('click', ignore, { capture: true });
  }
}
