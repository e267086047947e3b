/*
 * Shows colleagues page by page and reports the one whom the user taps. The template calls
 * `rows()` on both `list` and `history`, and a tap in either place ends in the same `pick` output,
 * so the parent needs just one handler. The component stores no selection itself. The parent sets
 * `busyId` while it works on a pick, and the row with that id shows a spinner until the parent
 * clears or changes it.
 */
import { Component, input, output } from '@angular/core';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { NamePipe } from '@app/shared/format/pipes/name.pipe';
import { MovingRowsDirective } from '@app/shared/ui/moving-rows/moving-rows.directive';
import type { PagedList } from '@app/shared/ui/paged-list/paged-list';
import { PagedListComponent } from '@app/shared/ui/paged-list/paged-list.component';
import type { EmployeeSimpleInfo } from '../../records';
import type { PickHistory } from '../recent-colleagues/pick-history';
import { RecentColleaguesComponent } from '../recent-colleagues/recent-colleagues.component';

/** A list in which the user selects one colleague. The colleagues selected recently are shown above it. */
@Component({
  selector: 'app-colleague-choice',
  imports: [
    FormatDatePipe,
    IonItem,
    IonLabel,
    IonList,
    IonSpinner,
    MovingRowsDirective,
    NamePipe,
    PagedListComponent,
    RecentColleaguesComponent,
    ThrottleClickDirective,
  ],
  template: `
    @if (history().rows().length) {
      <app-recent-colleagues [rows]="history().rows()" [nameLength]="8" (pick)="pick.emit($event)" />
    }
    <app-paged-list [list]="list()" [movingRows]="list().rows()" empty="emptyPassengers">
      @if (list().rows().length) {
        <h2>员工列表</h2>
        <ion-list>
          @for (row of list().rows(); track row.employeeId) {
            <ion-item button detail="false" (throttleClick)="pick.emit(row)">
              <ion-label class="ion-text-wrap">
                {{ row | name }}
                <p>
                  {{ row.departmentName }}
                  <span class="mvr-nowrap">{{ row.birthday | formatDate: birthdayFormat() }}</span>
                </p>
              </ion-label>
              @if (busyId() === row.employeeId) {
                <ion-spinner slot="end" aria-label="正在加载" />
              }
            </ion-item>
          }
        </ion-list>
      }
    </app-paged-list>
  `,
  styleUrl: '../colleagues.scss',
})
export class ColleagueChoiceComponent {
  /**
   * The heading and the rows are rendered only if there is at least one row. Without rows,
   * `app-paged-list` gets no content from here.
   */
  readonly list = input.required<PagedList<EmployeeSimpleInfo>>();
  /**
   * Without recent rows, the whole section above the list is left out.
   */
  readonly history = input.required<PickHistory>();
  /**
   * If the parent sets no format, the date pipe receives undefined.
   */
  readonly birthdayFormat = input<string>();
  /** The id of the selected colleague while their data loads. */
  readonly busyId = input('');
  /**
   * The rows of the list stay enabled while `busyId` is set, so the parent can receive another
   * pick during that time.
   */
  readonly pick = output<EmployeeSimpleInfo>();
}
