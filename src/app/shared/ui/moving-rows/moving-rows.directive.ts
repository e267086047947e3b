import { Directive, ElementRef, afterRenderEffect, inject, input } from '@angular/core';
import { notifyAppearance } from '@app/core/feedback/early-taps';

/** A record of a list, or its id. Colleagues have an `employeeId`, trains a `trainNo`, most others an `id`. */
export type Row =
  | string
  | {
      id?: string | null;
      employeeId?: string | null;
      trainNo?: string;
      fromStationCode?: string;
      toStationCode?: string;
    };

export function idOf(row: Row): string {
  if (typeof row === 'string') return row;
  // A list contains a train several times if it stops at several stations of the city.
  return row.id ?? row.employeeId ?? [row.trainNo, row.fromStationCode, row.toStationCode].join();
}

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
  /** The order and the filters that the user has chosen. If they change, the user expects the rows to move. */
  readonly order = input<unknown>(undefined, { alias: 'movingRowsOrder' });

  constructor() {
    const list = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    let shown: readonly unknown[] = [];
    let shownOrder: unknown;
    afterRenderEffect(() => {
      const ids = this.rows().map(idOf);
      const order = this.order();
      // Rows that are only added at the end don't move the others.
      const hasMoved = shown.some((id, index) => id !== ids[index]);
      if (hasMoved && order === shownOrder) notifyAppearance(list, movedMs);
      shown = ids;
      shownOrder = order;
    });
  }
}
