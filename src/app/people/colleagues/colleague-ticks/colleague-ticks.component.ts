/*
 * Shows a checkbox for each colleague and leaves the decision about each change to the parent. A
 * tap calls the function in `tick` with the row, and the result is written back to the checkbox.
 * If the user turns a box on and the parent refuses, `tick` returns false and the box goes off
 * again. This write is needed because `selectedIds` stays the same after a refusal, so the
 * `checked` binding has no new value to apply.
 */
import { Component, input } from '@angular/core';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonItem } from '@ionic/angular/ion-item';
import { IonList } from '@ionic/angular/ion-list';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { NamePipe } from '@app/shared/format/pipes/name.pipe';
import { MovingRowsDirective } from '@app/shared/ui/moving-rows/moving-rows.directive';
import type { PagedList } from '@app/shared/ui/paged-list/paged-list';
import { PagedListComponent } from '@app/shared/ui/paged-list/paged-list.component';
import type { EmployeeSimpleInfo } from '../../records';

/** A list with checkboxes in which the user selects several colleagues. */
@Component({
  selector: 'app-colleague-ticks',
  imports: [FormatDatePipe, IonCheckbox, IonItem, IonList, MovingRowsDirective, NamePipe, PagedListComponent],
  template: `
    <app-paged-list [list]="list()" [movingRows]="list().rows()" empty="emptyPassengers">
      @if (list().rows().length) {
        <h2>{{ title() }}</h2>
        <ion-list>
          @for (row of list().rows(); track row.employeeId) {
            <ion-item>
              <ion-checkbox
                labelPlacement="end"
                justify="start"
                [checked]="selectedIds().includes(row.employeeId)"
                (ionChange)="$event.target.checked = tick()(row)"
              >
                {{ row | name }}
                <p>
                  {{ row.departmentName }} <span class="mvr-nowrap">{{ row.birthday | formatDate }}</span>
                </p>
              </ion-checkbox>
            </ion-item>
          }
        </ion-list>
      }
    </app-paged-list>
  `,
  styleUrl: '../colleagues.scss',
})
export class ColleagueTicksComponent {
  readonly list = input.required<PagedList<EmployeeSimpleInfo>>();
  /**
   * May contain ids of colleagues who aren't loaded yet: their rows are ticked as soon as they
   * appear.
   */
  readonly selectedIds = input.required<readonly string[]>();
  /**
   * Called when the user taps the checkbox of a colleague. Returns whether the colleague is selected now,
   * since the page may refuse the change.
   */
  readonly tick = input.required<(row: EmployeeSimpleInfo) => boolean>();
  /**
   * Shown only above at least one row.
   */
  readonly title = input('员工列表');
}
