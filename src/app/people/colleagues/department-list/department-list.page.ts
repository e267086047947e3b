/*
 * Lets the user choose a department from the top level or by a search through all levels. The
 * response is turned into an index by id, and `shown`, `markedId` and the effect in the
 * constructor all derive from it, so they follow when the tree arrives. A department without
 * `nodes` is selected at once and the page goes back, while one with `nodes` opens a sheet that
 * works on the same index. For a department selected before, that sheet opens without a tap.
 */
import { Component, computed, effect, inject, signal, untracked } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { map } from 'rxjs';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { KeywordHighlightPipe } from '@app/shared/format/pipes/keyword-highlight.pipe';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { GrowingRowsComponent } from '@app/shared/ui/growing-rows/growing-rows.component';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import { LoadedRecordComponent } from '@app/shared/ui/loaded-record/loaded-record.component';
import { OrvoSearchBarComponent } from '@app/shared/ui/orvo-search-bar/orvo-search-bar.component';
import { DepartmentHttpService } from '../department-http.service';
import { DepartmentModalComponent } from '../department-modal/department-modal.component';
import { DepartmentService } from '../department.service';
import { IndexedDepartment, indexDepartments } from '../department-tree';

@Component({
  selector: 'app-department-list',
  imports: [
    CustomBackButtonComponent,
    ErrorStatusComponent,
    GrowingRowsComponent,
    IonContent,
    IonHeader,
    IonItem,
    IonLabel,
    IonList,
    IonToolbar,
    KeywordHighlightPipe,
    LoadedRecordComponent,
    OrvoSearchBarComponent,
    ThrottleClickDirective,
  ],
  templateUrl: './department-list.page.html',
  styleUrl: './department-list.page.scss',
})
export class DepartmentListPage {
  private readonly http = inject(DepartmentHttpService);
  private readonly departments = inject(DepartmentService);
  private readonly router = inject(RouterService);
  private readonly windows = inject(PopWindowService);
  /**
   * Read once when the page is created, so a later selection doesn't move the mark. The field
   * `departments` must stay above this one, since fields are initialised in order.
   */
  private readonly preselectedId =
    this.departments.getSelectDepartmentId() || this.departments.getDefaultDepartmentId() || '';
  /**
   * A signal, so that the effect runs again when it changes.
   */
  private readonly hasEntered = signal(false);

  protected readonly tree = new LoadedRecord(() =>
    this.http.getDeptTreeNodes(true).pipe(map(indexDepartments)),
  );
  protected readonly keyword = signal('');
  /**
   * `parents` leads from the top-level department down to the department itself, so a length of 1
   * means the top level. With 营销中心 / 销售部 / 直销组, the last has a length of 3 and appears only in a
   * search.
   */
  protected readonly shown = computed(() => {
    const keyword = this.keyword();
    return [...(this.tree.value()?.values() ?? [])].filter(({ name, parents }) =>
      keyword ? name.includes(keyword) : parents.length === 1,
    );
  });
  /** The top-level department to highlight: the one that contains the department selected before. */
  protected readonly markedId = computed(() => this.tree.value()?.get(this.preselectedId)?.parents[0].id);

  constructor() {
    this.tree.load();
    effect(() => {
      // The tree can arrive before or after the page is entered, and the effect waits for both. A
      // top-level department needs no sheet, since its row is already in the list.
      const preselected = this.tree.value()?.get(this.preselectedId);
      if (!this.hasEntered() || !preselected || preselected.parents.length === 1) return;
      // Keeps signals that are read while the window opens from triggering this effect again.
      untracked(() => this.openBelow(preselected));
    });
  }

  /**
   * Ionic calls this after the page transition, and again on a later return. Setting true twice
   * changes nothing, so the effect doesn't repeat.
   */
  ionViewDidEnter(): void {
    this.hasEntered.set(true);
  }

  /** Branches often have departments with the same name, so a search result shows its whole path. */
  protected namesAbove({ parents }: IndexedDepartment): string {
    // The last entry is the department itself and is left out. For 直销组 this gives 营销中心 / 销售部, and
    // for a top-level department an empty text.
    return parents
      .slice(0, -1)
      .map(({ name }) => name)
      .join(' / ');
  }

  protected choose(department: IndexedDepartment): void {
    // An empty array counts, too: such a department opens the sheet and can be confirmed there.
    if (department.nodes) {
      this.openBelow(department);
      return;
    }
    this.departments.updateSelectDepartment({ id: department.id, name: department.name });
    void this.router.back();
  }

  /**
   * Passes the whole index, not just one branch, so that the sheet can also move up from `id`.
   */
  private openBelow({ id }: IndexedDepartment): void {
    void this.windows.show(
      {
        component: DepartmentModalComponent,
        cssClass: 'department-modal',
        componentProps: {
          departmentTree: this.tree.value(),
          selectedId: id,
          selectedDepartmentId: this.preselectedId,
        },
      },
      false,
    );
  }
}
