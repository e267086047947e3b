import { Component, input, output } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';

export interface SheetCardRow {
  label: string;
  /** The texts beside the label, each in its own line. */
  lines: readonly string[];
}

/**
 * The card of a travel approval or authorisation in a list. A tap on the card emits `opened`. An element with
 * the attribute `corner` is shown in the top right corner, any other content in the line at the bottom.
 */
@Component({
  selector: 'app-sheet-card',
  imports: [ThrottleClickDirective],
  template: `
    <div class="body" (throttleClick)="opened.emit()">
      <ng-content select="[corner]" />
      <dl>
        @for (row of rows(); track row.label) {
          <dt>{{ row.label }}</dt>
          <dd>
            @for (line of row.lines; track $index) {
              <span>{{ line }}</span>
            }
          </dd>
        }
      </dl>
    </div>
    <footer><ng-content /></footer>
  `,
  styleUrl: './sheet-card.component.scss',
})
export class SheetCardComponent {
  readonly rows = input.required<readonly SheetCardRow[]>();
  readonly opened = output<void>();
}
