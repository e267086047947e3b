/*
 * Draws the given colleagues as tiles and reports a tap to the parent, without keeping a selection
 * itself. Which tiles count as pressed follows from `selectedIds`; without that input the buttons
 * have no `aria-pressed` attribute at all.
 */
import { Component, input, output } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { NamePipe } from '@app/shared/format/pipes/name.pipe';
import type { EmployeeSimpleInfo } from '../../records';

/** Shows a button for each colleague whom the user has recently selected. */
@Component({
  selector: 'app-recent-colleagues',
  imports: [NamePipe, ThrottleClickDirective],
  template: `
    <h2>{{ title() }}</h2>
    <div class="tiles">
      @for (row of rows(); track row.employeeId) {
        <button
          type="button"
          class="mvr-plain-button"
          [attr.aria-label]="(row | name) + ' ' + (row.departmentName ?? '')"
          [attr.aria-pressed]="selectedIds()?.includes(row.employeeId)"
          (throttleClick)="pick.emit(row)"
        >
          <span class="name">{{ (row | name).slice(0, nameLength()) }}</span>
          <span class="department">{{ row.departmentName }}</span>
        </button>
      }
    </div>
  `,
  styleUrl: './recent-colleagues.component.scss',
})
export class RecentColleaguesComponent {
  /**
   * The ids must be unique, because the template tracks the tiles by `employeeId`.
   */
  readonly rows = input.required<readonly EmployeeSimpleInfo[]>();
  /** The ids of the selected colleagues, for pages on which several can be selected. */
  readonly selectedIds = input<readonly string[]>();
  readonly title = input('最近搜索');
  /**
   * The number of characters of the name to show: with 3, a name of five characters loses its last
   * two. Without it `slice` keeps the whole name, and the `aria-label` has the whole name in both
   * cases.
   */
  readonly nameLength = input<number>();
  /**
   * Also emits for a colleague who is already selected, so the parent decides what a second tap
   * means.
   */
  readonly pick = output<EmployeeSimpleInfo>();
}
